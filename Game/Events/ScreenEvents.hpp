// Screens and popups that open, and what the player chooses there.
#pragma once

#include "Core/Base/Analytics/Event.hpp"
#include "Game/Events/EventsName.hpp"

namespace Corvanne::Pimbrel {

// clang-format off
struct PauseScreenOpenEvent : Core::Event<EventsName::PauseScreenOpen> { using Event::Event; };
// The only event in this group with a parameter, an integer for the time away. All the others
// report just that something happened.
struct PauseScreenResumeEvent : Core::Event<EventsName::PauseScreenResume, Core::Param<int>("away_time")> { using Event::Event; };
// A restart from here has its counterpart in GameplaySource::PauseScreenRestart, which
// LevelOpenEvent can report as its source with the same text.
struct PauseScreenRestartEvent : Core::Event<EventsName::PauseScreenRestart> { using Event::Event; };
struct PauseScreenMenuEvent : Core::Event<EventsName::PauseScreenMenu> { using Event::Event; };
// Pauses have a promo event here, while the promos of the win and lose screens exist as spots in
// EventsName.
struct PauseScreenPromoEvent : Core::Event<EventsName::PauseScreenPromo> { using Event::Event; };
struct WinScreenOpenEvent : Core::Event<EventsName::WinScreenOpen> { using Event::Event; };
struct WinScreenMenuEvent : Core::Event<EventsName::WinScreenMenu> { using Event::Event; };
struct WinScreenNextLevelEvent : Core::Event<EventsName::WinScreenNextLevel> { using Event::Event; };
// Carries no level number, so it has to be matched with LevelFailedEvent to learn the level.
struct LoseScreenOpenEvent : Core::Event<EventsName::LoseScreenOpen> { using Event::Event; };
struct LoseScreenRestartEvent : Core::Event<EventsName::LoseScreenRestart> { using Event::Event; };
struct LoseScreenMenuEvent : Core::Event<EventsName::LoseScreenMenu> { using Event::Event; };
struct LoseScreenReviveEvent : Core::Event<EventsName::LoseScreenRevive> { using Event::Event; };
// The task screen reports continuing and closing as two separate events.
struct TaskScreenOpenEvent : Core::Event<EventsName::TaskScreenOpen> { using Event::Event; };
struct TaskScreenContinueEvent : Core::Event<EventsName::TaskScreenContinue> { using Event::Event; };
struct TaskScreenCloseEvent : Core::Event<EventsName::TaskScreenClose> { using Event::Event; };
struct HomeCoinsEvent : Core::Event<EventsName::HomeCoins> { using Event::Event; };
// Uses "bubble_tapped". The spot "bubble_tap" is a separate name and isn't covered by this event.
struct BubbleTappedEvent : Core::Event<EventsName::BubbleTapped> { using Event::Event; };
// Its text is "main_screen_noads", with "noads" as one word, while EventsName::NoAds is "no_ads".
struct MainScreenNoAdsEvent : Core::Event<EventsName::MainScreenNoads> { using Event::Event; };
struct BannerCloseButtonEvent : Core::Event<EventsName::BannerCloseButton> { using Event::Event; };
// clang-format on

} // namespace Corvanne::Pimbrel

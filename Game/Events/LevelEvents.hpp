// What happens in a level.
#pragma once

#include "Core/Base/Analytics/Event.hpp"
#include "Game/Events/EventKinds.hpp"
#include "Game/Events/EventsName.hpp"
#include "Rules/GameplayTypes.hpp"

namespace Corvanne::Pimbrel {

// The parameters that several events share are defined once, so that their key and type can't
// drift apart between events. Being inline, each is a single object in the whole program, and
// being constexpr, it can be a template argument.
inline constexpr auto LevelNumberParam = Core::Param<int>("level_number");
inline constexpr auto LevelAttemptsParam = Core::Param<int>("level_attempts");
inline constexpr auto LevelMaxParam = Core::Param<int>("level_max");
inline constexpr auto LevelModeParam = Core::Param<Gameplay::ModesType>("level_mode");
// Of the events for regular levels, only LevelOpenEvent takes the source.
inline constexpr auto GameplaySourceParam = Core::Param<GameplaySource>("source");

// clang-format off
struct LevelOpenEvent : Core::Event<EventsName::LevelOpen, LevelNumberParam, LevelAttemptsParam, GameplaySourceParam, LevelMaxParam, LevelModeParam> { using Event::Event; };
// Event is the base's own name inside the struct, so the using line takes over the constructors of
// Core::Event. Without it they would not be inherited.
struct LevelStartedEvent : Core::Event<EventsName::LevelStarted, LevelNumberParam, LevelAttemptsParam, LevelMaxParam, LevelModeParam> { using Event::Event; };
// Adds the number of moves to the four parameters of the start, while a failed level reports no
// moves.
struct LevelCompletedEvent : Core::Event<EventsName::LevelCompleted, LevelNumberParam, LevelAttemptsParam, LevelMaxParam, LevelModeParam, Core::Param<int>("moves")> { using Event::Event; };
struct LevelFailedEvent : Core::Event<EventsName::LevelFailed, LevelNumberParam, LevelAttemptsParam, LevelMaxParam, LevelModeParam> { using Event::Event; };
// Carries the number of the order but not of the level.
struct OrderCompletedEvent : Core::Event<EventsName::OrderCompleted, Core::Param<int>("order_number")> { using Event::Event; };
// The mode comes before the number here, the other way round from the events above.
struct GameScreenRestartEvent : Core::Event<EventsName::GameScreenRestart, LevelModeParam, LevelNumberParam> { using Event::Event; };
struct GameScreenResumeEvent : Core::Event<EventsName::GameScreenResume> { using Event::Event; };
// "mode" is given as bare text, without the type that Core::Param would state. The alias Type lets
// code reach BoosterUse through the event.
struct BoosterUsedEvent : Core::Event<EventsName::BoosterUsed, LevelNumberParam, Core::Param<BoosterUse>("booster_type"), "mode"> { using Event::Event; using Type = BoosterUse; };
// A drop on a full place is reported with the reason "full", one on other content with
// "not_matched".
struct WrongMovedEvent : Core::Event<EventsName::WrongMoved, LevelNumberParam, Core::Param<MoveRefusal>("reason")> { using Event::Event; using Type = MoveRefusal; };
struct RollMovedEvent : Core::Event<EventsName::RollMoved, LevelNumberParam, Core::Param<MoveAction>("action")> { using Event::Event; using Type = MoveAction; };

// The player wants a booster and has none, or has just used the last one.
struct PlateTappedEvent : Core::Event<EventsName::PlateTapped> { using Event::Event; };
// None of these booster events carries a parameter, so the event itself doesn't say on which level
// it happened.
struct UndoTappedEvent : Core::Event<EventsName::UndoTapped> { using Event::Event; };
struct TransferTappedEvent : Core::Event<EventsName::TransferTapped> { using Event::Event; };
struct PlateEmptyEvent : Core::Event<EventsName::PlateEmpty> { using Event::Event; };
struct UndoEmptyEvent : Core::Event<EventsName::UndoEmpty> { using Event::Event; };
struct TransferEmptyEvent : Core::Event<EventsName::TransferEmpty> { using Event::Event; };
// clang-format on

} // namespace Corvanne::Pimbrel

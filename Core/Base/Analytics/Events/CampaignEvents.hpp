// Campaigns and the advertisements that they show.
#pragma once

#include "Core/Base/Analytics/Event.hpp"

namespace Corvanne::Core {

// An empty optional leaves the parameter out altogether instead of storing an empty text.
inline constexpr auto AdLevelParam = Param<std::optional<int>>("level"); // whoever knows the level adds it

// clang-format off
struct BonusGetConfigPopupEvent : Event<"bonus_get_config_popup"> { using Event::Event; };
struct CampaignShownEvent : Event<"campaign_shown", "source", "campaign"> { using Event::Event; };
struct CampaignClosedEvent : Event<"campaign_closed", "source", "campaign"> { using Event::Event; };
// The {} is an empty optional, so the event starts with its source alone. "level" still counts
// among its known parameters, and AddParam can supply it later.
struct InterstitialAdEvent : Event<"interstitial_video", "source", AdLevelParam> { InterstitialAdEvent(std::string source) : Event(source, {}) {} };
// This name is in camel case, while the campaign events above use "campaign"; all three values are
// texts, so their order matters.
struct InterstitialFailedEvent : Event<"interstitial_failed", "source", "reason", "campaignName"> { using Event::Event; };
struct RewardReceivedEvent : Event<"reward_received", "source"> { using Event::Event; };
struct RewardedVideoEvent : Event<"rewarded_video", "source", AdLevelParam> { RewardedVideoEvent(std::string source) : Event(source, {}) {} };
struct RewardedVideoRequestEvent : Event<"rewarded_video_request", "source"> { using Event::Event; };
struct RewardedVideoFailedEvent : Event<"rewarded_video_failed", "source", "reason", "campaignName"> { using Event::Event; };
// clang-format on

} // namespace Corvanne::Core

// Campaigns and the advertisements that they show.
#pragma once

#include "Core/Analytics/AnalyticsEvent.hpp"

namespace Corvanne::Core {

// Has no params, so it can't say which campaign or place it belongs to.
class BonusGetConfigPopupEvent final : public AnalyticsEvent {
public:
    BonusGetConfigPopupEvent() : AnalyticsEvent("bonus_get_config_popup") {}
};

// Uses the same two params as CampaignClosedEvent, so a showing and its closing can be matched by
// source and campaign.
class CampaignShownEvent final : public AnalyticsEvent {
public:
    static constexpr char SourceParam[] = "source", CampaignParam[] = "campaign";
    // Both arguments are strings, so a swapped call compiles and reports the campaign as the
    // source.
    CampaignShownEvent(std::string source, std::string campaign)
        : AnalyticsEvent("campaign_shown", {{SourceParam, std::move(source)}, {CampaignParam, std::move(campaign)}})
    {
    }
};

// Tells that the campaign was closed but not how or after what time, as it has no param for
// either.
class CampaignClosedEvent final : public AnalyticsEvent {
public:
    static constexpr char SourceParam[] = "source", CampaignParam[] = "campaign";
    CampaignClosedEvent(std::string source, std::string campaign)
        : AnalyticsEvent("campaign_closed", {{SourceParam, std::move(source)}, {CampaignParam, std::move(campaign)}})
    {
    }
};

class InterstitialAdEvent final : public AnalyticsEvent {
public:
    static constexpr char SourceParam[] = "source", LevelParam[] = "level"; // who knows the level adds it
    // Fills in the source alone; LevelParam stays out of the event until someone adds it. The name
    // sent is "interstitial_video", not "interstitial_ad".
    explicit InterstitialAdEvent(std::string source)
        : AnalyticsEvent("interstitial_video", {{SourceParam, std::move(source)}})
    {
    }
};

class InterstitialFailedEvent final : public AnalyticsEvent {
public:
    // The last name is "campaignName" in camel case, while the wheel events of the shop send
    // "campaign_name". Reports that join them have to know both.
    static constexpr char SourceParam[] = "source", ReasonParam[] = "reason", CampaignNameParam[] = "campaignName";
    InterstitialFailedEvent(std::string source, std::string reason, std::string campaignName)
        : AnalyticsEvent("interstitial_failed", {{SourceParam, std::move(source)},
                                                 {ReasonParam, std::move(reason)},
                                                 {CampaignNameParam, std::move(campaignName)}})
    {
    }
};

// Built like InterstitialAdEvent, with the source at first and the level added later, so the two
// kinds of advertisement can be read in the same way.
class RewardedVideoEvent final : public AnalyticsEvent {
public:
    static constexpr char SourceParam[] = "source", LevelParam[] = "level"; // who knows the level adds it
    explicit RewardedVideoEvent(std::string source)
        : AnalyticsEvent("rewarded_video", {{SourceParam, std::move(source)}})
    {
    }
};

// Declares no name for a level, unlike RewardedVideoEvent, so the source is what the two have in
// common.
class RewardedVideoRequestEvent final : public AnalyticsEvent {
public:
    static constexpr char SourceParam[] = "source";
    explicit RewardedVideoRequestEvent(std::string source)
        : AnalyticsEvent("rewarded_video_request", {{SourceParam, std::move(source)}})
    {
    }
};

// Takes the same three params as InterstitialFailedEvent. The reason is free text, so grouping by
// it works as far as callers keep to the same words.
class RewardedVideoFailedEvent final : public AnalyticsEvent {
public:
    static constexpr char SourceParam[] = "source", ReasonParam[] = "reason", CampaignNameParam[] = "campaignName";
    RewardedVideoFailedEvent(std::string source, std::string reason, std::string campaignName)
        : AnalyticsEvent("rewarded_video_failed", {{SourceParam, std::move(source)},
                                                   {ReasonParam, std::move(reason)},
                                                   {CampaignNameParam, std::move(campaignName)}})
    {
    }
};

} // namespace Corvanne::Core

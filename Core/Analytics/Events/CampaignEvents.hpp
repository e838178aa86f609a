// Campaigns and the advertisements that they show.
#pragma once

#include "Core/Analytics/AnalyticsEvent.hpp"

namespace Corvanne::Core {

class BonusGetConfigPopupEvent final : public AnalyticsEvent {
public:
    BonusGetConfigPopupEvent() : AnalyticsEvent("bonus_get_config_popup") {}
};

class CampaignShownEvent final : public AnalyticsEvent {
public:
    CampaignShownEvent(std::string source, std::string campaign)
        : AnalyticsEvent("campaign_shown", {{"source", std::move(source)}, {"campaign", std::move(campaign)}})
    {
    }
};

class CampaignClosedEvent final : public AnalyticsEvent {
public:
    CampaignClosedEvent(std::string source, std::string campaign)
        : AnalyticsEvent("campaign_closed", {{"source", std::move(source)}, {"campaign", std::move(campaign)}})
    {
    }
};

class InterstitialAdEvent final : public AnalyticsEvent {
public:
    explicit InterstitialAdEvent(std::string source)
        : AnalyticsEvent("interstitial_video", {{"source", std::move(source)}})
    {
    }
};

class InterstitialFailedEvent final : public AnalyticsEvent {
public:
    InterstitialFailedEvent(std::string source, std::string reason, std::string campaignName)
        : AnalyticsEvent(
              "interstitial_failed",
              {{"source", std::move(source)}, {"reason", std::move(reason)}, {"campaignName", std::move(campaignName)}})
    {
    }
};

class RewardedVideoEvent final : public AnalyticsEvent {
public:
    explicit RewardedVideoEvent(std::string source) : AnalyticsEvent("rewarded_video", {{"source", std::move(source)}})
    {
    }
};

class RewardedVideoRequestEvent final : public AnalyticsEvent {
public:
    explicit RewardedVideoRequestEvent(std::string source)
        : AnalyticsEvent("rewarded_video_request", {{"source", std::move(source)}})
    {
    }
};

class RewardedVideoFailedEvent final : public AnalyticsEvent {
public:
    RewardedVideoFailedEvent(std::string source, std::string reason, std::string campaignName)
        : AnalyticsEvent(
              "rewarded_video_failed",
              {{"source", std::move(source)}, {"reason", std::move(reason)}, {"campaignName", std::move(campaignName)}})
    {
    }
};

} // namespace Corvanne::Core

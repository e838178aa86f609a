#pragma once

#include "CampaignSdk/OrbiskManager.hpp"

namespace Corvanne::Orbisk {

class CampaignExtensions {
public:
    // Until the subscription ends. One handler hears a campaign's updates at a time: the last one.
    static Subscription SubscribeOnUpdates(const ICampaign& campaign, CampaignHandler handler)
    {
        OrbiskManager::SubscribeCampaignUpdates(campaign.Name, std::move(handler));
        return Subscription([name = campaign.Name] { OrbiskManager::UnsubscribeCampaignUpdates(name); });
    }
};

} // namespace Corvanne::Orbisk

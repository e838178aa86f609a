#pragma once

#include "Core/Money/Campaigns/IBonusProcessor.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Core {

class AnalyticsService;
class CommonProfile;

// Keeps the address that the player has sent. The popup stays to thank them.
class EmailProcessor final : public Object, public IBonusProcessor {
public:
    bool IsAvailableToSwapCampaign() override { return false; }
    void PreprocessShow() override;
    Task<> ProcessPurchase(CreativePanel& panel, Orbisk::ProductPtr product, Orbisk::CampaignWithCreativePtr campaign,
                           CampaignResult result) override;
    void PostprocessHide(CampaignResult result) override;

private:
    Need<AnalyticsService> _analytics{this};
    Need<CommonProfile> _commonProfile{this};
};

} // namespace Corvanne::Core

#pragma once

#include "CampaignSdk/Types/Campaigns.hpp"
#include "Core/Money/Campaigns/CampaignResult.hpp"
#include "Engine/Flows/Task.hpp"

namespace Corvanne::Core {

class CreativePanel;

// What an offer does around its panel: whether it comes at all, what it sells, and what it notes of each purchase. It
// is bound under the screen id of its campaigns, beside the panel; an offer may do without. The campaign client calls
// these in this order.
struct IBonusProcessor {
    virtual ~IBonusProcessor() = default;

    // False: the campaign ends as Aborted, and nothing is shown.
    virtual bool IsAvailable() { return true; }
    // False: the campaign fails.
    virtual bool IsValidProducts(const Orbisk::ProductList& products) { return true; }
    virtual void Initialize(const std::string& campaignName, const Orbisk::ICampaignWithCreative& campaign,
                            const Orbisk::ProductList& products)
    {
    }
    // What stands in the list afterwards is what the panel gets.
    virtual void ModifyProducts(Orbisk::ProductList& products) {}
    virtual void PreprocessShow() {}
    // After every attempt to get a product, however it ended, before the panel hears of it. What was bought is paid by
    // then. The panel may have closed meanwhile, but stays until this has ended.
    virtual Task<> ProcessPurchase(CreativePanel& panel, Orbisk::ProductPtr product,
                                   Orbisk::CampaignWithCreativePtr campaign, CampaignResult result)
    {
        return FinishedTask();
    }
    // False: the panel stays open as it is when its campaign is over, and no other takes its place.
    virtual bool IsAvailableToSwapCampaign() { return true; }
    // What the whole campaign has come to, once its panel has closed: by the player, or after the last attempt.
    virtual CampaignResult FinalResult(bool isClosedByPlayer, CampaignResult lastAttempt,
                                       const Orbisk::ProductList& bought) const;
    // Once the panel has closed. A campaign that showed none never comes here.
    virtual void PostprocessHide(CampaignResult result) {}
    // The SuccessPopup that follows an offer that was applied; empty for none.
    virtual std::string SuccessPopupId() const { return {}; }
};

} // namespace Corvanne::Core

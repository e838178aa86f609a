/*
 * Turns a list of purchases into follow-up triggers, going by the campaign of each. The first
 * purchase of a campaign speaks for it, and the campaign's class decides the kind of trigger.
 * Purchases without a campaign add nothing.
 */
#include "Game/Offers/PurchaseMadeCampaignSelector.hpp"

#include "Core/Money/Campaigns/CampaignExtensions.hpp"

#include <ranges>

namespace Corvanne::Pimbrel {

using Core::PurchaseInfo;
using Core::PurchaseMadeType;

namespace {

// Gives null for a campaign of another class and for an empty pointer, so a caller can test and
// use the result in one condition.
template <class T>
const T* As(const Orbisk::CampaignPtr& campaign)
{
    return dynamic_cast<const T*>(campaign.get());
}

bool IsInApp(const PurchaseInfo& purchase)
{
    return dynamic_cast<const Orbisk::InAppProduct*>(purchase.Product.get()) != nullptr;
}

} // namespace

std::vector<Core::PurchaseMadeTriggerArgs>
PurchaseMadeCampaignSelector::BuildPurchaseMadeEventsQueue(const std::vector<PurchaseInfo>& purchases)
{
    std::vector<Core::PurchaseMadeTriggerArgs> triggers;
    for (auto purchase = purchases.begin(); purchase != purchases.end(); ++purchase) {
        auto& campaign = purchase->Campaign;
        // The search finds the campaign's first entry, so a later one differs from it and is
        // skipped. With campaigns A, B, A the third purchase finds the first and adds nothing.
        auto first = std::ranges::find(purchases, campaign, &PurchaseInfo::Campaign);
        if (!campaign || first != purchase)
            continue;
        if (As<Orbisk::InAppCampaign>(campaign))
            triggers.push_back({*purchase, PurchaseMadeType::PurchaseMade});
        else if (As<Orbisk::RewardedVideoCampaign>(campaign))
            triggers.push_back({*purchase, PurchaseMadeType::RewardReceived});
        else if (auto mixed = As<Orbisk::MixedCampaign>(campaign)) {
            // A chain of offers is bought step by step: what was paid for last counts.
            if (Core::CampaignExtensions::IsEndlessPromo(*mixed)) {
                // Read backwards, the first in-app product found is the last one in the list. If
                // there is none, no trigger is added.
                auto all = std::views::reverse(purchases);
                if (auto last = std::ranges::find_if(all, IsInApp); last != all.end())
                    triggers.push_back({*last, PurchaseMadeType::PurchaseMade});
            } else if (IsInApp(*purchase))
                triggers.push_back({*purchase, PurchaseMadeType::PurchaseMade});
        }
    }
    return triggers;
}

} // namespace Corvanne::Pimbrel

/*
 * Splits a campaign's products into those that are sold and the one that holds what the progress
 * bar pays, and turns points into a position on that bar. The constructor settles first what is
 * sold, and reads the stages only if that took a product off. A missing stages setting or a wrong
 * payout throws std::invalid_argument, which EndlessPromoBundleBase::TakeCampaign turns into its
 * message.
 */
#include "Core/Offers/EndlessPromo/EndlessPromoOffer.hpp"

#include "Core/Money/Campaigns/CampaignExtensions.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Engine/Log.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

using Constants = EndlessPromoConstants;
using Utilities::BoxedMap;
using Utilities::DictionaryExtensions;

namespace {

bool BringsPoints(const Orbisk::ProductPtr& product) { return product->Context.contains(Constants::ProgressBarPoints); }

} // namespace

Orbisk::ProductList EndlessPromoOffer::ProductsOf(const Orbisk::ICampaign& campaign)
{
    // A copy, so the campaign's own list keeps its first product. With bonus, A, B and points on
    // A, the result is A, B.
    auto products = CampaignExtensions::GetProducts(campaign);
    if (std::ranges::any_of(products, BringsPoints))
        products.erase(products.begin());
    return products;
}

EndlessPromoOffer::EndlessPromoOffer(const Orbisk::ICampaignWithCreative& campaign) : Products(ProductsOf(campaign))
{
    auto& all = CampaignExtensions::GetProducts(campaign);
    // Equal sizes mean that nothing was taken off: StageHolder stays null and Stages empty.
    if (Products.size() == all.size())
        return;
    StageHolder = all.front();
    InitializeStages(campaign);
}

void EndlessPromoOffer::InitializeStages(const Orbisk::ICampaignWithCreative& campaign)
{
    if (!dynamic_cast<const Orbisk::BonusProduct*>(StageHolder.get()))
        throw std::invalid_argument("[EndlessPromo] The first product in campaign must be Bonus");
    std::shared_ptr<const BoxedMap> targets;
    if (!CampaignExtensions::TryGetAttribute(campaign, Constants::StagesKey, targets) || !targets || targets->empty())
        throw std::invalid_argument("[EndlessPromo] Required correct argument stages");
    for (std::size_t i = 1; i <= targets->size(); ++i) {
        auto name = Constants::StageIndexKey + std::to_string(i);
        int target = 0;
        if (DictionaryExtensions::TryGetValue(*targets, name, target) && target > 0)
            Stages.push_back({.Target = target});
        else
            Log::Error("[EndlessPromo] " + name + " is not available.");
    }
    // Payouts name their stage from 1, while Stages counts from 0. A stage with no payout or with
    // several refuses the campaign.
    for (int stage = 1; stage <= std::ssize(Stages); ++stage) {
        std::vector<const Orbisk::PayoutDef*> found;
        for (auto& payout : StageHolder->Payout)
            if (DictionaryExtensions::GetInt(payout.Context, Constants::PayoutStageKey) == stage)
                found.push_back(&payout);
        if (found.size() != 1)
            throw std::invalid_argument(fmt::format(
                "[EndlessPromo] There should be only one item for stage={} but get {}", stage, found.size()));
        Stages[stage - 1].Payouts = ProductDefExtensions::Unpack(*found.front());
    }
}

float EndlessPromoOffer::ClampedProgress(int points) const
{
    float complete = 0;
    for (auto& stage : Stages) {
        // With targets 10 and 25, 20 points fill the first stage and leave 10, which is 10 / 25 of
        // the second: 1.4. From 35 points on the result stays 2. InitializeStages keeps only
        // targets above zero, so the divisor is never zero.
        if (points < stage.Target)
            return complete + static_cast<float>(points) / static_cast<float>(stage.Target);
        points -= stage.Target;
        ++complete;
    }
    return complete;
}

} // namespace Corvanne::Core

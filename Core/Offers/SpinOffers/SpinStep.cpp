/*
 * Turns a list in the campaign's creative into steps and finds the product that pays for each.
 * Both lookups answer bad data with something empty, an empty list or a null product, which
 * callers must check.
 */
#include "Core/Offers/SpinOffers/SpinStep.hpp"

#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Core/Money/Campaigns/CampaignExtensions.hpp"

namespace Corvanne::Core {

std::vector<SpinStep> SpinStep::ListOf(const Orbisk::ICampaignWithCreative& campaign, std::string_view attribute)
{
    using Utilities::DictionaryExtensions;
    std::vector<SpinStep> steps;
    std::shared_ptr<const Utilities::BoxedList> entries;
    if (!CampaignExtensions::TryGetAttribute(campaign, attribute, entries) || !entries)
        return steps;
    // The campaign counts from 1: product_index 1 and bonus_reward_index 4 become 0 and 3. Entries
    // that aren't maps are left out, so later ones move up.
    for (auto& entry : *entries)
        if (auto step = entry.As<std::shared_ptr<const Utilities::BoxedMap>>())
            steps.push_back({DictionaryExtensions::GetString(**step, "wheel_design_id"_setting),
                             DictionaryExtensions::GetInt(**step, "product_index"_setting) - 1,
                             DictionaryExtensions::GetInt(**step, "bonus_reward_index"_setting) - 1});
    return steps;
}

Orbisk::ProductPtr SpinStep::ProductOf(const Orbisk::ICampaign& campaign) const
{
    auto& products = CampaignExtensions::GetProducts(campaign);
    return Product >= 0 && Product < std::ssize(products) ? products[Product] : nullptr;
}

int SpinStep::CountSameBefore(const std::vector<SpinStep>& steps, int index)
{
    // The index must lie within the steps. For designs A, B, A and index 2 the count is 1.
    return static_cast<int>(
        std::ranges::count(steps.begin(), steps.begin() + index, steps[index].Design, &SpinStep::Design));
}

} // namespace Corvanne::Core

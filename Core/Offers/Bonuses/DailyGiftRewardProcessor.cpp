/*
 * Variant of the daily gift whose campaign must hold a single RewardProduct, which gets the
 * configured items once.
 */
#include "Core/Offers/Bonuses/DailyGiftRewardProcessor.hpp"

#include "Core/Panels/PanelIds.hpp"
#include "Engine/Log.hpp"

namespace Corvanne::Core {

DailyGiftRewardProcessor::DailyGiftRewardProcessor() : DailyGiftProcessorBase(PanelIds::DailyRewardGift) {}

bool DailyGiftRewardProcessor::IsValidProducts(const Orbisk::ProductList& products)
{
    auto isVideo = [](auto& product) { return dynamic_cast<const Orbisk::RewardProduct*>(product.get()) != nullptr; };
    bool hasVideo = std::ranges::any_of(products, isVideo);
    // A video beside another product is an invalid setup; an empty list or one without a video
    // lacks the required product.
    if (hasVideo && products.size() == 1)
        return true;
    Log::Error(TypeName(typeid(*this)) +
               (hasVideo ? ": Invalid products setup" : ": Missing required product with source RewardProduct"));
    return false;
}

void DailyGiftRewardProcessor::Pay(Orbisk::ProductList& products, const std::vector<ItemModel>& items)
{
    // The 1 replaces the default of 2, so a Count of 50 stays 50.
    PayItems(products, items, 1);
}

} // namespace Corvanne::Core

#include "Core/Offers/Bonuses/BonusProcessor.hpp"

#include "Core/Money/Campaigns/CampaignExtensions.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Engine/Log.hpp"

namespace Corvanne::Core {

using namespace Orbisk;

namespace {

template <class Kind>
auto FindFirst(auto& products)
{
    return std::ranges::find_if(products, [](auto& each) { return dynamic_cast<const Kind*>(each.get()) != nullptr; });
}

} // namespace

void ItemModel::Describe(Utilities::MemberTable& table)
{
    table.Member("bonus", &ItemModel::Bonus);
    table.Member("count", &ItemModel::Count);
}

bool BonusProcessor::IsValidProducts(const ProductList& products)
{
    auto name = TypeName(typeid(*this));
    if (FindFirst<BonusProduct>(products) == products.end()) {
        Log::Error(name + ": Missing required product with source BonusProduct");
        return false;
    }
    if (products.size() == (FindFirst<RewardProduct>(products) == products.end() ? 1 : 2))
        return true;
    Log::Error(name + ": Invalid products setup");
    return false;
}

void BonusProcessor::ApplyPurchase(const PurchaseInfo& purchase)
{
    auto campaign = dynamic_cast<const ICampaignWithCreative*>(purchase.Campaign.get());
    if (campaign && CampaignExtensions::GetScreenId(*campaign) == _screenId)
        OnClaimed();
}

void BonusProcessor::PayItems(ProductList& products, const std::vector<ItemModel>& items, int timesForVideo)
{
    auto pay = [&](auto product, int times) {
        if (product == products.end())
            return;
        ProductDef::Payouts payouts;
        for (auto& item : items)
            payouts.push_back({item.Bonus, static_cast<float>(item.Count * times), {}});
        *product = ProductDefExtensions::CreateProduct(**product, std::move(payouts));
    };
    pay(FindFirst<BonusProduct>(products), 1);
    pay(FindFirst<RewardProduct>(products), timesForVideo);
}

} // namespace Corvanne::Core

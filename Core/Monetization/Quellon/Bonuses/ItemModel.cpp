/*
 * Maps gift items to their names in remote settings and turns them into payouts of products. In a
 * list, the first product of each of two kinds is replaced by one that pays the items.
 */
#include "Core/Monetization/Quellon/Bonuses/ItemModel.hpp"

#include "Core/Monetization/Purchases/ProductDefExtensions.hpp"

namespace Corvanne::Core {

void ItemModel::Describe(Utilities::MemberTable& table)
{
    table.Member("bonus", &ItemModel::Bonus);
    table.Member("count", &ItemModel::Count);
}

namespace {

template <class Kind>
void SetItemsOf(Orbisk::ProductList& products, const std::vector<ItemModel>& items, int times)
{
    // Goes by the object's real type, so classes derived from Kind match too.
    auto isKind = [](auto& product) { return dynamic_cast<const Kind*>(product.get()) != nullptr; };
    auto found = std::ranges::find_if(products, isKind);
    // A list without such a product stays as it is.
    if (found == products.end())
        return;
    // Starts empty, so payouts come from the items alone: a count of 3 pays 3 at times 1 and 6 at
    // times 2.
    Orbisk::ProductDef::Payouts payouts;
    for (auto& item : items)
        payouts.push_back({item.Bonus, static_cast<float>(item.Count * times)});
    *found = ProductDefExtensions::CreateProduct(**found, std::move(payouts));
}

} // namespace

void SetItems(Orbisk::ProductList& products, const std::vector<ItemModel>& items)
{
    SetItemsOf<Orbisk::BonusProduct>(products, items, 1);
    SetItemsOf<Orbisk::RewardProduct>(products, items, 2);
}

} // namespace Corvanne::Core

/*
 * Fills the row of a product with spawned items, each an icon with an amount. Items are only ever
 * added, so a row serves one product.
 */
#include "Template/Scripts/Modules/Common/Panels/ProductRow.hpp"

#include "Engine/Render/Image.hpp"
#include "Engine/Scene/Templates.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(ProductRow);

void ProductRow::Describe(MemberTable& table)
{
    table.Member("ItemTemplate", &ProductRow::_itemTemplate);
    table.Member("Title", &ProductRow::_title).Required();
    table.Member("Price", &ProductRow::_price).Required();
    table.Member("Items", &ProductRow::_items).Required();
    table.Member("BuyButton", &ProductRow::_buyButton).Required();
}

void ProductRow::AddItem(Sprite icon, int count)
{
    auto& item = Templates::Spawn(_itemTemplate, _items);
    item.Require<Image>().Sprite = std::move(icon);
    // An amount of 3 reads "+3"; 1 or less leaves the text empty.
    item.GetInChildren<Label>(true)->Text = count > 1 ? "+" + std::to_string(count) : "";
}

} // namespace Corvanne::Pimbrel

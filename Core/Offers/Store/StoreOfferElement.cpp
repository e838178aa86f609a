/*
 * Fills the places of a store row with a product's bonuses. The container gives each added bonus
 * to the element at its index and moves on, so places fill in list order, and Clear hides them all
 * and starts from the first again. Add checks no bounds, so HasRoom has to be asked before it.
 */
#include "Core/Offers/Store/StoreOfferElement.hpp"

#include "SceneUtilities/AssetReferenceExtensions.hpp"
#include "Utilities/StringExtensions.hpp"

namespace Corvanne::Core {

using Utilities::StringExtensions;

SCENE_COMPONENT(StoreOfferElement);
SCENE_COMPONENT(StoreOfferElementContainer);

void StoreOfferElement::Describe(MemberTable& table)
{
    table.Member("Root", &StoreOfferElement::_root).Required();
    table.Member("Icon", &StoreOfferElement::_icon);
    table.Member("Count", &StoreOfferElement::_count);
    table.Member("EnableNumberGroupSeparator", &StoreOfferElement::_enableNumberGroupSeparator);
    table.Member("CharactersInGroup", &StoreOfferElement::_charactersInGroup);
}

void StoreOfferElement::SetupOffer(const StoreBonusData& bonus)
{
    _root->SetActive(true);
    if (_icon)
        _icon->Sprite = bonus.Icon.RuntimeKey();
    if (!_count)
        return;
    // An empty count hides the label's whole node, so a reused place shows no old number.
    _count->GetNode().SetActive(!bonus.Count.empty());
    _count->Text = bonus.Count;
    // Only currencies are grouped: with 3 characters in a group, "12000" becomes "12 000".
    if (_enableNumberGroupSeparator && bonus.ValueType == CurrencyValueType::Currency)
        _count->Text = StringExtensions::Trimmed(
            StringExtensions::AddChunkSeparator(bonus.Count, static_cast<std::size_t>(_charactersInGroup), " "));
}

void StoreOfferElementContainer::Describe(MemberTable& table)
{
    table.Member("ItemSize", &StoreOfferElementContainer::_itemSize);
    table.Member("StoreOfferElements", &StoreOfferElementContainer::_storeOfferElements);
}

void StoreOfferElementContainer::Clear()
{
    for (auto& element : _storeOfferElements)
        element->Hide();
    _index = 0;
    GetNode().SetActive(false);
}

} // namespace Corvanne::Core

/*
 * Binds the offer views to their scene data and fills their texts at run time. Describe ties scene
 * fields to members; _amount and a dynamic label's Label are marked Required, which is why the
 * code below uses them without a null check. Amounts and campaign values go through the localizer
 * into label texts, while FindItemPlace answers with the node for an item.
 */
#include "Core/Offers/Bundle/ProductViews.hpp"

#include "Core/Panels/Localization/ILocalizer.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(ProductItemView);
SCENE_COMPONENT(ProductPlaceView);
SCENE_COMPONENT(ProductsContainer);
SCENE_COMPONENT(DynamicLabelsContainer);

void ProductItemView::Describe(MemberTable& table)
{
    table.Member("Amount", &ProductItemView::_amount).Required();
    table.Member("Label", &ProductItemView::_label);
    table.Member("AmountKey", &ProductItemView::_amountKey);
    table.Member("LabelKey", &ProductItemView::_labelKey);
}

void ProductItemView::SetAmount(int amount)
{
    // An amount of 5 without a key shows as "5"; with a key it becomes the first argument of the
    // translated text.
    _amount->Text = _amountKey.empty() ? std::to_string(amount) : _localizer->Translate(_amountKey, {amount});
    if (_label && !_labelKey.empty())
        _label->Text = _localizer->Translate(_labelKey, {amount});
}

void ProductPlaceView::ProductItemPlace::Describe(MemberTable& table)
{
    table.Member("Id", &ProductItemPlace::Id);
    table.Member("ItemPlace", &ProductItemPlace::ItemPlace).Required();
}

void ProductPlaceView::Describe(MemberTable& table)
{
    table.Member("Root", &ProductPlaceView::Root);
    table.Member("ItemPlaces", &ProductPlaceView::ItemPlaces);
    table.Member("Text", &ProductPlaceView::Text);
    table.Member("Button", &ProductPlaceView::Button).Required();
    table.Member("AdPanel", &ProductPlaceView::AdPanel);
}

void ProductPlaceView::SetAdState(bool isAd)
{
    if (AdPanel)
        AdPanel->SetActive(isAd);
}

Node* ProductPlaceView::FindItemPlace(const std::string& id) const
{
    // A view without item places answers Root for every id, even an unknown one, and Root may be
    // null as it isn't required.
    if (ItemPlaces.empty())
        return Root;
    auto found = id.empty() ? ItemPlaces.begin() : std::ranges::find(ItemPlaces, id, &ProductItemPlace::Id);
    return found == ItemPlaces.end() ? nullptr : found->ItemPlace.Get();
}

void ProductsContainer::Describe(MemberTable& table)
{
    table.Member("ProductPlacesView", &ProductsContainer::ProductPlacesView);
    table.Member("Products", &ProductsContainer::Products);
}

void DynamicLabelsContainer::DynamicLabel::Describe(MemberTable& table)
{
    table.Member("Id", &DynamicLabel::Id);
    table.Member("Label", &DynamicLabel::Label).Required();
    table.Member("Format", &DynamicLabel::Format);
}

void DynamicLabelsContainer::Describe(MemberTable& table)
{
    table.Member("DynamicLabels", &DynamicLabelsContainer::_dynamicLabels);
}

void DynamicLabelsContainer::UpdateDynamicLabels(const Utilities::BoxedMap& values)
{
    for (auto& label : _dynamicLabels) {
        auto given = values.find(label.Id);
        // An id without a list among the values leaves its label as it is.
        auto list = given == values.end() ? nullptr : given->second.As<std::shared_ptr<const Utilities::BoxedList>>();
        if (!list)
            continue;
        // The pattern must be kept before the first fill: once "{0}% off" has become "30% off",
        // the placeholder is gone and a later value could not be put in.
        if (label.Format.empty())
            label.Format = label.Label->Text;
        label.Label->Text = _localizer->PluralFormat(label.Format, **list);
    }
}

} // namespace Corvanne::Core

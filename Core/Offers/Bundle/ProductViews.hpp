// How the screens of offers show what is sold: places for products, filled with what each of them gives.
#pragma once

#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Widgets/Button.hpp"

#include <map>
#include <string>
#include <vector>

namespace Corvanne::Core {

// One thing that a product gives, and how much of it. Its texts are keys, filled with the amount.
class ProductItemView final : public Component {
public:
    void SetAmount(int amount);
    static void Describe(MemberTable& table);

private:
    Handle<Label> _amount, _label;
    std::string _amountKey, _labelKey; // without a key the amount stands as it is
    Need<ILocalizer> _localizer{this};
};

class ProductPlaceView final : public Component {
public:
    // Where a payout goes that names the place: "place_id".
    struct ProductItemPlace {
        std::string Id;
        Handle<Node> ItemPlace;
        static void Describe(MemberTable& table);
    };

    Handle<Node> Root; // takes the items of a place without such places
    std::vector<ProductItemPlace> ItemPlaces;
    Handle<Label> Text; // the price
    Handle<Button> Button;
    Handle<Node> AdPanel; // shown when videos pay

    void SetAdState(bool isAd);
    // Null if there is none of that name; the first one for no name.
    Node* FindItemPlace(const std::string& id) const;
    static void Describe(MemberTable& table);
};

class ProductsContainer final : public Component {
public:
    std::vector<Handle<ProductPlaceView>> ProductPlacesView; // for the campaign's products, in their order
    std::map<std::string, std::string> Products;             // templates of items by what they show

    static void Describe(MemberTable& table);
};

// Labels that the campaign fills: { "off": [ 30 ] } makes "{0}% off" a text.
class DynamicLabelsContainer final : public Component {
public:
    struct DynamicLabel {
        std::string Id;
        Handle<Label> Label;
        std::string Format; // the label's own text if it is empty
        static void Describe(MemberTable& table);
    };

    void UpdateDynamicLabels(const Utilities::BoxedMap& values);
    bool Has(std::string_view id) const
    {
        return std::ranges::find(_dynamicLabels, id, &DynamicLabel::Id) != _dynamicLabels.end();
    }
    static void Describe(MemberTable& table);

private:
    std::vector<DynamicLabel> _dynamicLabels;
    Need<ILocalizer> _localizer{this};
};

} // namespace Corvanne::Core

#pragma once

#include "Engine/Render/Label.hpp"
#include "Engine/Render/Sprite.hpp"
#include "Engine/Widgets/Button.hpp"

namespace Corvanne::Pimbrel {

// One product among others: what it gives, and a button that says what it costs.
class ProductRow final : public Component {
public:
    void ShowTitle(std::string title) { _title->Text = std::move(title); }
    void ShowPrice(std::string price) { _price->Text = std::move(price); }
    void AddItem(Sprite icon, int count);
    Button& BuyButton() const { return *_buyButton; }
    static void Describe(MemberTable& table);

private:
    std::string _itemTemplate = "Templates/UI/ProductItem.json"; // a picture, and a text below it
    Handle<Label> _title, _price;
    Handle<Node> _items;
    Handle<Button> _buyButton;
};

} // namespace Corvanne::Pimbrel

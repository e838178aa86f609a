/*
 * Declares a promo panel with two prepared layouts, of which the number of payouts picks one. Each
 * layout pairs a root node, switched on or off, with the item slots to fill.
 */
#pragma once

#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"
#include "Game/Offers/BasePromoPanel.hpp"

namespace Corvanne::Pimbrel {

class CurrencyPromoConfig;

// Boosters or coins: one kind of them, or two.
class PromoCurrencyPanel final : public BasePromoPanel {
public:
    static void Describe(MemberTable& table);

protected:
    void ArgumentsUpdated() override;

private:
    static constexpr int OffBonusValue = 30; // per cent that the badge promises

    struct Item {
        Handle<Image> Icon;
        Handle<Label> Count;
        static void Describe(MemberTable& table);
    };
    struct Group {
        Handle<Node> Root;
        // Its length need not match the payouts, because Show stops at the end of the shorter
        // list.
        std::vector<Item> Items;
        static void Describe(MemberTable& table);
    };
    void Show(const Group& group, const Orbisk::ProductDef::Payouts& payouts) const;

    Group _singleState, _doubleState;
    Handle<Label> _badgeText;
    std::string _adLocalizationKey, _inAppLocalizationKey;
    Need<CurrencyPromoConfig> _currencyPromoConfig{this};
};

} // namespace Corvanne::Pimbrel

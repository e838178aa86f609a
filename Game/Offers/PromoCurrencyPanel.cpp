/*
 * Fills a promo panel from the payouts of its first product. The badge text depends on whether the
 * offer is for a video, and the number of payouts picks the layout that Show then fills with icons
 * and counts.
 */
#include "Game/Offers/PromoCurrencyPanel.hpp"

#include "Game/Configs/CurrencyPromoConfig.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PromoCurrencyPanel);

void PromoCurrencyPanel::Item::Describe(MemberTable& table)
{
    table.Member("Icon", &Item::Icon).Required();
    table.Member("Count", &Item::Count).Required();
}

void PromoCurrencyPanel::Group::Describe(MemberTable& table)
{
    table.Member("Root", &Group::Root).Required();
    table.Member("Items", &Group::Items);
}

void PromoCurrencyPanel::Describe(MemberTable& table)
{
    using P = PromoCurrencyPanel;
    BasePromoPanel::Describe(table);
    table.Member("SingleState", &P::_singleState);
    table.Member("DoubleState", &P::_doubleState);
    table.Member("BadgeText", &P::_badgeText).Required();
    table.Member("AdLocalizationKey", &P::_adLocalizationKey);
    table.Member("InAppLocalizationKey", &P::_inAppLocalizationKey);
}

void PromoCurrencyPanel::ArgumentsUpdated()
{
    BasePromoPanel::ArgumentsUpdated();
    _badgeText->Text = IsForVideo() ? _localizer->Translate(_adLocalizationKey)
                                    : _localizer->Translate(_inAppLocalizationKey, {OffBonusValue});
    // front() needs a product in the list. One payout turns on the single layout and two or more
    // the double one; with none, both stay hidden and Show is not called.
    auto& payouts = Products().front()->Payout;
    _singleState.Root->SetActive(payouts.size() == 1);
    _doubleState.Root->SetActive(payouts.size() > 1);
    if (!payouts.empty())
        Show(payouts.size() == 1 ? _singleState : _doubleState, payouts);
}

void PromoCurrencyPanel::Show(const Group& group, const Orbisk::ProductDef::Payouts& payouts) const
{
    // The shorter list sets the limit: three payouts in a group of two items show the first two.
    for (std::size_t i = 0; i < std::min(group.Items.size(), payouts.size()); ++i) {
        // The type has to name a value of BaseCurrencyType. An unknown one throws, with the items
        // before it already filled.
        auto currency = Utilities::ParseEnum<BaseCurrencyType>(payouts[i].Type);
        if (!currency)
            throw std::out_of_range("There is no currency \"" + payouts[i].Type + "\"");
        auto count = static_cast<int>(payouts[i].Quantity);
        group.Items[i].Icon->Sprite = _currencyPromoConfig->GetIcon(*currency);
        // A single piece needs no number: 5 reads "x5", while 1 leaves the label empty.
        group.Items[i].Count->Text = count > 1 ? fmt::format("x{}", count) : "";
    }
}

} // namespace Corvanne::Pimbrel

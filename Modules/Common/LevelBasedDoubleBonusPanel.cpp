/*
 * Runs a chest that is opened by a tap or by itself, then taken as it is or doubled for a video.
 * SetupButtonsBindings closes the chest, arranges the opening and connects the claim buttons, and
 * SetupButtonsAppearance shows the ones that fit. Both ways of claiming go through ConnectClaim,
 * which tells the subclass by OnClaim before the campaign.
 */
#include "Modules/Common/LevelBasedDoubleBonusPanel.hpp"

namespace Corvanne::Pimbrel {

using Orbisk::BonusProduct, Orbisk::RewardProduct;

SCENE_COMPONENT(LevelBasedDoubleBonusPanel);

void LevelBasedDoubleBonusPanel::Describe(MemberTable& table)
{
    DoubleBonusPanel::Describe(table);
    table.Member("Rewards", &LevelBasedDoubleBonusPanel::_rewards).Required();
    table.Member("OpenButton", &LevelBasedDoubleBonusPanel::_openButton).Required();
    table.Member("AutoOpen", &LevelBasedDoubleBonusPanel::_autoOpen);
    table.Member("OpenButtonLabel", &LevelBasedDoubleBonusPanel::_openButtonLabel).Required();
    table.Member("ClaimButtonLabel", &LevelBasedDoubleBonusPanel::_claimButtonLabel).Required();
    table.Member("DoubleButtonLabel", &LevelBasedDoubleBonusPanel::_doubleButtonLabel).Required();
    table.Member("AdText", &LevelBasedDoubleBonusPanel::_adText).Required();
    table.Member("OpenButtonKey", &LevelBasedDoubleBonusPanel::_openButtonKey);
    table.Member("ClaimButtonKey", &LevelBasedDoubleBonusPanel::_claimButtonKey);
    table.Member("DoubleButtonKey", &LevelBasedDoubleBonusPanel::_doubleButtonKey);
}

void LevelBasedDoubleBonusPanel::SetupButtonsBindings(bool hasBonus, bool hasRewarded)
{
    _rewards->Close();
    _openButtonLabel->Text = _localizer->Translate(_openButtonKey);
    _openButton->GetNode().SetActive(!_autoOpen);
    _openButton->Interactable = true;
    if (_autoOpen)
        Open();
    else
        _disposers += _openButton->Clicked().Subscribe([this] { Open(); });

    // Doubling needs both products. Then the double button takes the rewarded one and the claim
    // button the free one. With the free product alone, the double button becomes the plain claim
    // button: it gets the claim text and the free product.
    bool canDouble = hasBonus && hasRewarded;
    _adText->SetActive(canDouble);
    _claimButtonLabel->Text = _localizer->Translate(_claimButtonKey);
    _doubleButtonLabel->Text = _localizer->Translate(canDouble ? _doubleButtonKey : _claimButtonKey);
    if (canDouble)
        ConnectClaim<RewardProduct>(*_doubleButton);
    if (hasBonus)
        ConnectClaim<BonusProduct>(canDouble ? *_claimButton : *_doubleButton);
}

// The double button is always shown because it also serves as the single claim button. The other
// one has a use just when there is a choice.
void LevelBasedDoubleBonusPanel::SetupButtonsAppearance(bool hasBonus, bool hasRewarded)
{
    _claimButton->GetNode().SetActive(hasBonus && hasRewarded);
    _doubleButton->GetNode().SetActive(true);
}

// Kind decides at compile time which product is looked up and whether the claim counts as doubled.
template <class Kind>
void LevelBasedDoubleBonusPanel::ConnectClaim(Button& button)
{
    button.SetAnswer(Core::ProductDefExtensions::AnswerFor(Find<Kind>()));
    _disposers += button.Clicked().Subscribe([this] {
        // Once a choice is made, a tap on either button is dropped, so OnClaim is not called for a
        // second one.
        if (IsChosen())
            return;
        OnClaim(std::is_same_v<Kind, RewardProduct>);
        OnClick<Kind>();
    });
}

void LevelBasedDoubleBonusPanel::Open()
{
    // Switched off and hidden before the opening starts, so it can't be tapped again meanwhile.
    // The opening runs detached and the claim buttons don't wait for it.
    _openButton->Interactable = false;
    _openButton->GetNode().SetActive(false);
    Detach(_rewards->Open(*this, Rewards()));
}

// The payout is the free product's even when doubling is on offer. Without that product the chest
// opens empty, and the log names the actual subclass, since typeid looks at the object.
ChestRewards::Payouts LevelBasedDoubleBonusPanel::Rewards() const
{
    if (auto product = Find<BonusProduct>())
        return product->Payout;
    Log::Error("Unexpected case - no bonus product in " + TypeName(typeid(*this)));
    return {};
}

} // namespace Corvanne::Pimbrel

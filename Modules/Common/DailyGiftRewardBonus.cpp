/*
 * Opens the gift while the buttons are being set up, with the payout of the panel's rewarded
 * product, and leaves the button bindings to the base.
 */
#include "Modules/Common/DailyGiftRewardBonus.hpp"

#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(DailyGiftRewardBonus);

void DailyGiftRewardBonus::Describe(MemberTable& table)
{
    RewardBonusPanel::Describe(table);
    table.Member("Rewards", &DailyGiftRewardBonus::_rewards).Required();
    table.Member("ClaimButtonLabel", &DailyGiftRewardBonus::_claimButtonLabel).Required();
    table.Member("ClaimButtonKey", &DailyGiftRewardBonus::_claimButtonKey);
}

void DailyGiftRewardBonus::SetupButtonsBindings()
{
    _claimButtonLabel->Text = _localizer->Translate(_claimButtonKey);
    _rewards->Close();
    auto product = Find<Orbisk::RewardProduct>();
    if (!product)
        Log::Error("Unexpected case - no bonus product in DailyGiftRewardBonus");
    // Nobody waits for the opening, so the bindings below are not held up by it. Without a product
    // the chest opens with an empty payout and the panel still gets its buttons.
    Detach(_rewards->Open(*this, product ? product->Payout : ChestRewards::Payouts()));
    RewardBonusPanel::SetupButtonsBindings();
}

} // namespace Corvanne::Pimbrel

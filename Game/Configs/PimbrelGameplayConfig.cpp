/*
 * Ties the fields of the gameplay section to their keys. Members hands out the table for the type,
 * and Describe fills the table it is given, one entry for each field. An entry pairs a key with a
 * member pointer, so it holds for the type and not for one object. Entries with Remote carry a
 * second key of their own.
 */
#include "Game/Configs/PimbrelGameplayConfig.hpp"

namespace Corvanne::Pimbrel {

void TutorialEnablerData::Describe(Utilities::MemberTable& table)
{
    table.Member("step_1", &TutorialEnablerData::Step1);
    table.Member("step_2", &TutorialEnablerData::Step2);
    table.Member("step_3", &TutorialEnablerData::Step3);
}

const Utilities::MemberTable& PimbrelGameplayConfig::Members() const
{
    return Utilities::TableOf<PimbrelGameplayConfig>();
}
void PimbrelGameplayConfig::Describe(Utilities::MemberTable& table)
{
    using C = PimbrelGameplayConfig;
    table.Member("HintPanel", &C::HintPanel);
    table.Member("PauseHotSessionPanel", &C::PauseHotSessionPanel);
    table.Member("GetUndoPopup", &C::GetUndoPopup);
    table.Member("GetPlatePopup", &C::GetPlatePopup);
    table.Member("GetTransferPopup", &C::GetTransferPopup);
    table.Member("GetRevivePopup", &C::GetRevivePopup);
    table.Member("GetMultiplyPopup", &C::GetMultiplyPopup);
    // The two keys are independent strings, so a change to one doesn't carry over to the other.
    table.Member("AutoPauseEnabled", &C::AutoPauseEnabled).Remote("autopause_enabled");
    table.Member("CancelMoveShowLevel", &C::CancelMoveShowLevel).Remote("cancel_move_show_level");
    // Four entries pass true as the second argument: this one, reward_additional_box_count,
    // revive_time and show_tip_plate.
    table.Member("RewardCancelMoveCount", &C::RewardCancelMoveCount).Remote("reward_cancel_move_count", true);
    table.Member("DefaultAdditionalBoxCount", &C::DefaultAdditionalBoxCount).Remote("default_additional_box_count");
    table.Member("RewardAdditionalBoxCount", &C::RewardAdditionalBoxCount).Remote("reward_additional_box_count", true);
    table.Member("AdditionalBoxShowLevel", &C::AdditionalBoxShowLevel).Remote("additional_box_show_level");
    // The remote keys say "hop" where the fields say Transfer. Renaming a field must leave these
    // strings as they are.
    table.Member("DefaultTransferCount", &C::DefaultTransferCount).Remote("default_hop_count");
    table.Member("TransferShowLevel", &C::TransferShowLevel).Remote("hop_show_level");
    // One remote key stands for the whole struct, whose own keys are step_1 to step_3.
    table.Member("TutorialEnabler", &C::TutorialEnabler).Remote("tutorial_enabler");
    table.Member("ReviveTime", &C::ReviveTime).Remote("revive_time", true);
    table.Member("ShowTipPlate", &C::ShowTipPlate).Remote("show_tip_plate", true);
}

} // namespace Corvanne::Pimbrel

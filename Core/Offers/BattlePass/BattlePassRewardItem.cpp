/*
 * Fills in the picture, the amount and the plus sign of one reward item.
 */
#include "Core/Offers/BattlePass/BattlePassRewardItem.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

SCENE_COMPONENT(BattlePassRewardItem);

void BattlePassRewardItem::Describe(MemberTable& table)
{
    table.Member("RewardIcon", &BattlePassRewardItem::_rewardIcon).Required();
    table.Member("RewardPlusIcon", &BattlePassRewardItem::_rewardPlusIcon);
    table.Member("RewardAmountText", &BattlePassRewardItem::_rewardAmountText).Required();
    table.Member("RewardAmountPrefix", &BattlePassRewardItem::_rewardAmountPrefix);
}

void BattlePassRewardItem::SetIcon(Sprite icon)
{
    _rewardIcon->SetEnabled(static_cast<bool>(icon)); // without a picture its place stays free
    _rewardIcon->Sprite = std::move(icon);
}

void BattlePassRewardItem::SetPlusIcon(int index, int columns, float cellWidth, float spacing)
{
    // The first item of a row has none before it to be added to. With 3 columns, indices 0, 3 and
    // 6 get no plus. Zero columns stand for a single row, and testing for that first avoids a
    // modulo by zero.
    if (columns == 0 ? index == 0 : index % columns == 0)
        return HidePlusIcon();
    auto& plus = _rewardPlusIcon->GetNode();
    // Half a cell and half a gap to the left: a width of 100 and a spacing of 20 give -60.
    plus.SetLocalPosition({-(cellWidth + spacing) / 2, 0, 0});
    plus.SetActive(true);
}

void BattlePassRewardItem::HidePlusIcon()
{
    if (_rewardPlusIcon)
        _rewardPlusIcon->GetNode().SetActive(false);
}

void BattlePassRewardItem::SetAmount(float amount)
{
    _rewardAmountText->GetNode().SetActive(amount > 0);
    _rewardAmountText->Text = fmt::format("{}{}", _rewardAmountPrefix, amount);
}

} // namespace Corvanne::Core

/*
 * Starts a preview for each item of a claimed reward through the refill service. It pays nothing
 * itself, so the caller still has to do that.
 */
#include "Core/Offers/BattlePass/BattlePassRewardClaimerView.hpp"

#include "Core/Money/Wallet/RefillService.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(BattlePassRewardClaimerView);

void BattlePassRewardClaimerView::Describe(MemberTable& table)
{
    table.Member("Rest", &BattlePassRewardClaimerView::_rest);
}

void BattlePassRewardClaimerView::Claim(const BattlePassProductItem& from,
                                        const std::vector<BattlePassStageRewardItem>& rewards) const
{
    auto place = from.GetRectTransform().WorldPosition();
    auto token = DestroyToken(); // what has not set out by then goes with the panel
    for (auto& reward : rewards) {
        _refillService->SetCurrencyDelay(reward.Type, _rest);
        // Start and finish are the same point and the duration is 0, so the preview appears in its
        // place instead of travelling there. The count drops any fraction: 2.5 is shown as 2.
        Detach(_refillService->ShowPreviewObject({.Currency = reward.Type,
                                                  .Count = static_cast<int>(reward.Quantity),
                                                  .Start = place,
                                                  .Finish = place,
                                                  .Duration = 0},
                                                 token));
    }
}

} // namespace Corvanne::Core

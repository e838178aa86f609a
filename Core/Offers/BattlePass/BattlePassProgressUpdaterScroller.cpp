/*
 * Plays progress in the list of stages: it scrolls towards the new level, fills the row of a stage
 * bit by bit, then opens its rewards. Rows are looked up by stage whenever they are needed,
 * because the list gives null for one out of sight. Initialize has to come first, as it keeps a
 * pointer to the user's data, which is not owned and must outlive this component.
 */
#include "Core/Offers/BattlePass/BattlePassProgressUpdaterScroller.hpp"

#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(BattlePassProgressUpdaterScroller);

void BattlePassProgressUpdaterScroller::Describe(MemberTable& table)
{
    using U = BattlePassProgressUpdaterScroller;
    table.Member("ScrollDuration", &U::_scrollDuration);
    table.Member("ScrollSingleDuration", &U::_scrollSingleDuration);
    table.Member("ItemFillDuration", &U::_itemFillDuration);
    table.Member("ScrollView", &U::_scrollView).Required();
}

void BattlePassProgressUpdaterScroller::Initialize(const BattlePassUserInfo& userInfo,
                                                   const std::vector<int>& stageCosts)
{
    BattlePassStageCounter::Initialize(userInfo, stageCosts);
    _userInfo = &userInfo;
    _lastKnownPurchasedState = userInfo.LastViewedInternalPremiumState;
    // Zero seconds, so the list stands at the current level at once.
    Detach(_scrollView->ScrollTo(_currentLevel, 0));
}

Task<> BattlePassProgressUpdaterScroller::UpdateTo(int newCurrencyValue, int newLevelValue, std::stop_token token)
{
    // The first level gained is covered by _scrollDuration, and further ones add a scroll and a
    // fill. With the default times, three levels take 0.25 + (0.5 + 0.5) * 2 = 2.25 seconds. The
    // max keeps the factor from going below zero when nothing is gained.
    auto further = static_cast<float>(std::max(LevelsToGain(newLevelValue) - 1, 0));
    // Detached, so that the scrolling runs beside the base's update instead of holding it up. Both
    // heed the same token.
    Detach(_scrollView->ScrollTo(newLevelValue, _scrollDuration + (_scrollSingleDuration + _itemFillDuration) * further,
                                 token));
    return BattlePassStageCounter::UpdateTo(newCurrencyValue, newLevelValue, token);
}

Task<> BattlePassProgressUpdaterScroller::FillStage(int stage, int newCurrency, std::stop_token token)
{
    auto cost = static_cast<float>(_valuesToLevelUp[stage]);
    auto from = static_cast<float>(_currentCurrency), to = static_cast<float>(newCurrency);
    co_await Tweens::Value(0, 1, _itemFillDuration,
                           [=, this](float part) {
                               // Fetched on each tick, since the row may scroll away and be reused
                               // for another stage. From 20 to 50 at a cost of 100, half way shows
                               // 35 / 100 = 0.35; a cost of 0 shows the part itself and avoids the
                               // division.
                               if (auto item = _scrollView->GetItem(stage))
                                   item->SetProgress(cost > 0 ? Lerp(from, to, part) / cost : part);
                           })
        .Owner(*this)
        .Until(token);
}

Task<> BattlePassProgressUpdaterScroller::CompleteStage(int stage, std::stop_token)
{
    using enum BattlePassProductItemState;
    if (auto item = _scrollView->GetItem(stage)) {
        item->SetItemState(BattlePassItemState::Opened);
        item->Product(false).SetState(Available, true);
        item->Product(true).SetState(_lastKnownPurchasedState ? Available : LockedAvailable, true);
    }
    return FinishedTask();
}

Task<> BattlePassProgressUpdaterScroller::UpdateToPurchasedState(bool state, std::stop_token token)
{
    using enum BattlePassProductItemState;
    if (!state)
        co_return;
    std::vector<Task<>> locks;
    for (int stage = 0; stage < StageCount(); ++stage)
        if (auto item = _scrollView->GetItem(stage))
            locks.push_back(item->Product(true).RemoveLock(token));
    co_await TryWaitFor(WhenAll(std::move(locks)), token);
    // A stop leaves the states and _lastKnownPurchasedState as they were.
    if (token.stop_requested())
        co_return;
    // The rows are fetched again, as the list may have moved during the wait. With _currentLevel
    // at 3, stages 0 to 2 become claimed or available and the rest unavailable.
    for (int stage = 0; stage < StageCount(); ++stage)
        if (auto item = _scrollView->GetItem(stage))
            item->Product(true).SetState(stage >= _currentLevel                ? Unavailable
                                         : _userInfo->IsCollected(true, stage) ? Claimed
                                                                               : Available,
                                         false);
    _lastKnownPurchasedState = true;
}

} // namespace Corvanne::Core

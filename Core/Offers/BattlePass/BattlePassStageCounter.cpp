/*
 * Plays progress forward from the shown level and currency: UpdateTo has the subclass fill and
 * complete one stage after another until the target is reached or the token stops it.
 */
#include "Core/Offers/BattlePass/BattlePassStageCounter.hpp"

#include <algorithm>

namespace Corvanne::Core {

void BattlePassStageCounter::Initialize(const BattlePassUserInfo& userInfo, const std::vector<int>& stageCosts)
{
    _valuesToLevelUp = stageCosts;
    _currentLevel = userInfo.LastViewedInternalPassLevel;
    _currentCurrency = userInfo.LastViewedInternalProgressCount;
}

// Counts the one that is in progress then.
int BattlePassStageCounter::LevelsToGain(int newLevelValue) const
{
    // With level 2 shown, 10 stages and a new level of 4, this gives 4 - 2 + 1 = 3. The upper
    // bound keeps UpdateTo from reading past the costs.
    return std::clamp(newLevelValue - _currentLevel + 1, 0, std::max(StageCount() - _currentLevel, 0));
}

Task<> BattlePassStageCounter::UpdateTo(int newCurrencyValue, int newLevelValue, std::stop_token token)
{
    for (int left = LevelsToGain(newLevelValue); left > 0; --left) {
        int stage = _currentLevel, cost = _valuesToLevelUp[stage];
        int goal = stage == newLevelValue ? newCurrencyValue : cost;
        co_await FillStage(stage, goal, token);
        if (token.stop_requested())
            co_return;
        // Set only after an unstopped fill, so a stopped one leaves the old value.
        _currentCurrency = goal;
        if (goal != cost)
            continue;
        ++_currentLevel;
        _currentCurrency = 0;
        co_await CompleteStage(stage, token);
        if (token.stop_requested())
            co_return;
    }
}

} // namespace Corvanne::Core

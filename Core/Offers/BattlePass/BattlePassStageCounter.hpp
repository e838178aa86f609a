#pragma once

#include "Core/Offers/BattlePass/BaseBattlePassProgressProcessor.hpp"

namespace Corvanne::Core {

// The base of parts that count up stage by stage: each one passed on the way fills completely, the last one as far as
// the player got.
class BattlePassStageCounter : public BaseBattlePassProgressUpdater {
public:
    void Initialize(const BattlePassUserInfo& userInfo, const std::vector<int>& stageCosts) override;
    Task<> UpdateTo(int newCurrencyValue, int newLevelValue, std::stop_token token) override;

protected:
    // Shows how the stage fills from the present currency to the new one.
    virtual Task<> FillStage(int stage, int newCurrency, std::stop_token token) = 0;
    // It is full. The present level is the next one by now.
    virtual Task<> CompleteStage(int stage, std::stop_token token) = 0;

    int StageCount() const { return static_cast<int>(_valuesToLevelUp.size()); }
    int LevelsToGain(int newLevelValue) const;

    int _currentCurrency = -1, _currentLevel = -1; // that are shown
    std::vector<int> _valuesToLevelUp;
};

} // namespace Corvanne::Core

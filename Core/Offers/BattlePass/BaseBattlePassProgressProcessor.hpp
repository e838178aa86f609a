#pragma once

#include "Core/Offers/BattlePass/BattlePassInfo.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne::Core {

// Leads a pass's panel from what the player saw last to what is true now. A cancelled animation stops and ends
// normally.
class BaseBattlePassProgressProcessor : public Component {
public:
    virtual void Initialize(const BattlePassUserInfo& userInfo, const std::vector<int>& stageCosts) = 0;
    virtual Task<> UpdateProgressValues(int progress, int stage, std::stop_token token) = 0;
    virtual Task<> UpdateProgressState(bool isPremiumActive, std::stop_token token) = 0;
};

// One part of the panel that takes part in it.
class BaseBattlePassProgressUpdater : public Component {
public:
    virtual void Initialize(const BattlePassUserInfo& userInfo, const std::vector<int>& stageCosts) = 0;
    virtual Task<> UpdateTo(int newCurrencyValue, int newLevelValue, std::stop_token token) = 0;
    virtual Task<> UpdateToPurchasedState(bool state, std::stop_token token) = 0;
};

} // namespace Corvanne::Core

#pragma once

#include "Core/Offers/BattlePass/BaseBattlePassProgressProcessor.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Core {

class BattlePassConfig;

// Lets the parts of the panel count up one after the other, and unlock all together.
class BattlePassProgressProcessor final : public BaseBattlePassProgressProcessor {
public:
    void Initialize(const BattlePassUserInfo& userInfo, const std::vector<int>& stageCosts) override;
    Task<> UpdateProgressValues(int progress, int stage, std::stop_token token) override;
    Task<> UpdateProgressState(bool isPremiumActive, std::stop_token token) override;
    static void Describe(MemberTable& table);

private:
    std::vector<Handle<BaseBattlePassProgressUpdater>> _progressUpdaters;
    Need<BattlePassConfig> _battlePassConfig{this};
};

} // namespace Corvanne::Core

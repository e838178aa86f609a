#pragma once

#include "Core/Offers/BattlePass/BattlePassProductItem.hpp"

namespace Corvanne::Core {

class RefillService;

// Lets a reward fly off from the place where the player took it.
class BattlePassRewardClaimerView final : public Component {
public:
    // Just before the reward is paid.
    void Claim(const BattlePassProductItem& from, const std::vector<BattlePassStageRewardItem>& rewards) const;
    static void Describe(MemberTable& table);

private:
    float _rest = 0.15f; // seconds until it flies
    Need<RefillService> _refillService{this};
};

} // namespace Corvanne::Core

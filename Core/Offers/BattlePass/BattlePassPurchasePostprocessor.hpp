#pragma once

#include "Core/Offers/BattlePass/BaseBattlePassPurchasePostprocessor.hpp"

namespace Corvanne::Core {

// Waits a moment, so that the store's window is gone before the locks go.
class BattlePassPurchasePostprocessor final : public BaseBattlePassPurchasePostprocessor {
public:
    Task<> PurchasePostprocess() override;
    static void Describe(MemberTable& table);

private:
    float _delayAfterPurchase = 0.25f;
};

} // namespace Corvanne::Core

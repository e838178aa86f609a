/*
 * Holds back what follows a purchase for a set time, by a wait that is tied to the component's
 * destroy token.
 */
#include "Core/Offers/BattlePass/BattlePassPurchasePostprocessor.hpp"

#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(BattlePassPurchasePostprocessor);

void BattlePassPurchasePostprocessor::Describe(MemberTable& table)
{
    table.Member("DelayAfterPurchase", &BattlePassPurchasePostprocessor::_delayAfterPurchase);
}

Task<> BattlePassPurchasePostprocessor::PurchasePostprocess() { return Delay(_delayAfterPurchase, DestroyToken()); }

} // namespace Corvanne::Core

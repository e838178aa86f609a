/*
 * Works out the default outcome of a closed campaign from its last attempt, how it closed and what
 * was bought.
 */
#include "Core/Money/Campaigns/IBonusProcessor.hpp"

namespace Corvanne::Core {

using enum CampaignResult;

CampaignResult IBonusProcessor::FinalResult(bool isClosedByPlayer, CampaignResult lastAttempt,
                                            const Orbisk::ProductList& bought) const
{
    // What went wrong while the panel stood was told there.
    if (lastAttempt != None && lastAttempt != NoInternet && lastAttempt != Failed)
        return lastAttempt;
    // After a Failed attempt, a close by the player gives Declined, but Aborted if a RewardProduct
    // is among the bought.
    bool hasReward = std::ranges::any_of(
        bought, [](auto& product) { return dynamic_cast<const Orbisk::RewardProduct*>(product.get()) != nullptr; });
    return isClosedByPlayer && !hasReward ? Declined : Aborted;
}

} // namespace Corvanne::Core

/*
 * Names the saved fields of a battle pass for the member table and answers what follows from them:
 * whether the pass is over, which rewards are open but not taken, and what the stages cost.
 * NotCollected decides which rewards are open; GetNotCollectedItems turns its pairs of stage and
 * track into rewards, and CollectAll also marks them as taken. Nothing here saves or pays out, so
 * a caller has to do both.
 */
#include "Core/Offers/BattlePass/BattlePassInfo.hpp"

#include "Engine/Time.hpp"

#include <algorithm>

namespace Corvanne::Core {

using Utilities::MemberTable;

void BattlePassStageRewardItem::Describe(MemberTable& table)
{
    table.Member("Type", &BattlePassStageRewardItem::Type);
    table.Member("Quantity", &BattlePassStageRewardItem::Quantity);
    table.Member("Context", &BattlePassStageRewardItem::Context);
}

void BattlePassStageReward::Describe(MemberTable& table)
{
    table.Member("Type", &BattlePassStageReward::Type);
    table.Member("Payouts", &BattlePassStageReward::Payouts);
}

void BattlePassStage::Describe(MemberTable& table)
{
    table.Member("AmountToUnlock", &BattlePassStage::AmountToUnlock);
    table.Member("FreeProduct", &BattlePassStage::FreeProduct);
    table.Member("PaidProduct", &BattlePassStage::PaidProduct);
}

void BattlePassUserInfo::Describe(MemberTable& table)
{
    using U = BattlePassUserInfo;
    table.Member("LastViewedExternalPassLevel", &U::LastViewedExternalPassLevel);
    table.Member("LastViewedExternalCurrencyCount", &U::LastViewedExternalCurrencyCount);
    table.Member("LastViewedInternalPassLevel", &U::LastViewedInternalPassLevel);
    table.Member("LastViewedInternalProgressCount", &U::LastViewedInternalProgressCount);
    table.Member("LastViewedInternalPremiumState", &U::LastViewedInternalPremiumState);
    table.Member("LastViewedInternalStageWithActivePremium", &U::LastViewedInternalStageWithActivePremium);
    table.Member("CollectedFreeTierStages", &U::CollectedFreeTierStages);
    table.Member("CollectedPaidTierStages", &U::CollectedPaidTierStages);
    table.Member("LastOpenedStage", &U::LastOpenedStage);
    table.Member("LastOpenedStageWithActivePremium", &U::LastOpenedStageWithActivePremium);
    table.Member("LastKnownItemsToOpenCount", &U::LastKnownItemsToOpenCount);
}

void BattlePassInfo::Describe(MemberTable& table)
{
    using I = BattlePassInfo;
    table.Member("Id", &I::Id);
    table.Member("OfferName", &I::OfferName);
    table.Member("NonConsumableProductId", &I::NonConsumableProductId);
    table.Member("Currency", &I::Currency);
    table.Member("StartDate", &I::StartDate);
    table.Member("EndDate", &I::EndDate);
    table.Member("IsInterrupted", &I::IsInterrupted);
    table.Member("AmountAside", &I::AmountAside);
    table.Member("IsTutorialFinished", &I::IsTutorialFinished);
    table.Member("HasLatePremium", &I::HasLatePremium);
    table.Member("Stages", &I::Stages);
    table.Member("UserInfo", &I::UserInfo);
}

bool BattlePassUserInfo::IsCollected(bool isPaid, int stage) const
{
    auto& stages = isPaid ? CollectedPaidTierStages : CollectedFreeTierStages;
    return std::ranges::find(stages, stage) != stages.end();
}

// The moment of EndDate itself already counts as ended.
bool BattlePassInfo::IsEnded() const { return Utilities::DateTime(Time::UtcNow()) >= EndDate; }

std::vector<std::pair<int, bool>> BattlePassInfo::NotCollected() const
{
    std::vector<std::pair<int, bool>> rewards;
    // LastOpenedStage is a count, so 3 opens the stages 0, 1 and 2. The number of stages is the
    // second limit, because the callers use the result as an index into Stages, and a saved count
    // may be larger than the list.
    for (int i = 0; i < std::min<int>(UserInfo.LastOpenedStage, std::ssize(Stages)); ++i) {
        if (!UserInfo.IsCollected(false, i))
            rewards.emplace_back(i, false);
        // For example, with LastOpenedStage 3, LastOpenedStageWithActivePremium 2 and only the
        // free reward of stage 0 taken, the result is 0 paid, 1 free, 1 paid, 2 free.
        if (i < UserInfo.LastOpenedStageWithActivePremium && !UserInfo.IsCollected(true, i))
            rewards.emplace_back(i, true);
    }
    return rewards;
}

std::vector<BattlePassStageReward> BattlePassInfo::GetNotCollectedItems() const
{
    std::vector<BattlePassStageReward> rewards;
    for (auto [stage, isPaid] : NotCollected())
        rewards.push_back(Stages[stage].Product(isPaid));
    return rewards;
}

std::vector<BattlePassStageReward> BattlePassInfo::CollectAll()
{
    // The rewards are copied before the marking, since NotCollected no longer finds them
    // afterwards. A second call returns nothing until more has opened.
    auto rewards = GetNotCollectedItems();
    for (auto [stage, isPaid] : NotCollected())
        UserInfo.Collected(isPaid).push_back(stage);
    return rewards;
}

std::vector<int> BattlePassInfo::StageCosts() const
{
    std::vector<int> costs;
    std::ranges::transform(Stages, std::back_inserter(costs), &BattlePassStage::AmountToUnlock);
    return costs;
}

} // namespace Corvanne::Core

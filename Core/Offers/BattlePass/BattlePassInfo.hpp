// What is saved of one battle pass.
#pragma once

#include "Engine/Observables/PropertyJson.hpp"
#include "Utilities/BoxedValue.hpp"
#include "Utilities/DateTime.hpp"
#include "Utilities/MemberTable.hpp"

#include <optional>
#include <string>
#include <vector>

namespace Corvanne::Core {

struct BattlePassStageRewardItem {
    std::string Type; // its name in the wallet
    float Quantity = 0;
    Utilities::BoxedMap Context; // all that the pass's makers wrote about it
    static void Describe(Utilities::MemberTable& table);
};

// What the player gets on one track of a stage.
struct BattlePassStageReward {
    std::string Type; // of several items together; empty for a single one
    std::vector<BattlePassStageRewardItem> Payouts;
    static void Describe(Utilities::MemberTable& table);
};

struct BattlePassStage {
    int AmountToUnlock = 0; // of the pass's currency, on top of all earlier stages
    BattlePassStageReward FreeProduct, PaidProduct;
    const BattlePassStageReward& Product(bool isPaid) const { return isPaid ? PaidProduct : FreeProduct; }
    static void Describe(Utilities::MemberTable& table);
};

// What the player has reached, taken, and seen of it. Stages are counted from 0, so the number of completed ones is the
// index of the one in progress.
struct BattlePassUserInfo {
    Property<int> LastViewedExternalPassLevel; // by the badge: completed stages, and what the next one had
    Property<int> LastViewedExternalCurrencyCount;
    Property<int> LastViewedInternalPassLevel; // the same by the pass's panel
    Property<int> LastViewedInternalProgressCount;
    Property<bool> LastViewedInternalPremiumState;
    Property<int> LastViewedInternalStageWithActivePremium;
    std::vector<int> CollectedFreeTierStages, CollectedPaidTierStages; // whose reward was taken
    // Rewards below these can be taken. What premium has opened stays open without it.
    Property<int> LastOpenedStage, LastOpenedStageWithActivePremium;
    Property<int> LastKnownItemsToOpenCount;

    std::vector<int>& Collected(bool isPaid) { return isPaid ? CollectedPaidTierStages : CollectedFreeTierStages; }
    bool IsCollected(bool isPaid, int stage) const;
    static void Describe(Utilities::MemberTable& table);
};

struct BattlePassInfo {
    std::string Id;
    std::string OfferName;              // of its campaign; not in old files
    std::string NonConsumableProductId; // opens the paid track; empty if the store sells nothing for it
    std::string Currency;
    Utilities::DateTime StartDate, EndDate;
    bool IsInterrupted = false;     // by a newer pass
    std::optional<int> AmountAside; // of the currency, while a newer pass has its place
    bool IsTutorialFinished = false;
    bool HasLatePremium = false; // that was paid for an earlier pass
    std::vector<BattlePassStage> Stages;
    BattlePassUserInfo UserInfo;

    bool IsEnded() const;
    bool IsActive() const { return !IsInterrupted && !IsEnded(); }
    // The rewards that can be taken now, by stage, the free one first.
    std::vector<BattlePassStageReward> GetNotCollectedItems() const;
    // The same, and they count as taken.
    std::vector<BattlePassStageReward> CollectAll();
    std::vector<int> StageCosts() const;

    static void Describe(Utilities::MemberTable& table);

private:
    std::vector<std::pair<int, bool>> NotCollected() const; // stages, and whether it is the paid reward
};

} // namespace Corvanne::Core

#pragma once

#include "CampaignSdk/LocalServer/KnownScreen.hpp"
#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Core/Base/Services/Service.hpp"
#include "Core/Money/Purchases/IPurchaseHandler.hpp"
#include "Core/Offers/BattlePass/BattlePassProfile.hpp"

#include <map>
#include <optional>
#include <set>

namespace Corvanne::Orbisk {
struct MixedCampaign;
struct LtoInfo;
} // namespace Corvanne::Orbisk

namespace Corvanne::Core {

class AnalyticsService;
class BattlePassConfig;
class CommonProfile;
class ProfileService;
class PurchasesProfile;
class QuellonCampaigns;
class QuellonService;
class RefillService;
class Wallet;

// A battle pass is a ladder of stages that stands for some days. Whoever earns its currency climbs it, and takes a free
// reward at each stage, and a second one with premium: with the pass's own product, or any subscription.
//
// A pass comes as a limited-time offer. Its campaign lists the costs of the stages, { "stage_1": 3, "stage_2": 4 }, and
// has two free products whose payouts, each with the number of its "stage", are the rewards of the two tracks. Stages
// that the player has reached keep their costs and rewards, whatever the campaign says later.
class BattlePassService final : public Service, public IPurchaseHandler {
public:
    // What a pass's creative and products call things.
    static constexpr std::string_view IdKey = "id"_setting, HeaderIdKey = "header_id"_setting,
                                      ProductIdKey = "product_id"_setting, CurrencyKey = "currency"_setting,
                                      StagesKey = "stages"_setting, StageIndexKey = "stage_",
                                      PayoutStageKey = "stage"_setting;
    static constexpr std::size_t BonusProductIndex = 0, PaidProductIndex = 1;

    using Tell = Orbisk::KnownScreen::Tell;

    struct PassProgress {
        int Progress = 0; // gathered in the present stage
        int Stage = 0;    // completed ones
        bool operator==(const PassProgress&) const = default;
    };

    // A pass has new stages.
    const Subject<>& BattlePassUpdated() const { return _battlePassUpdated; }

    // Null for an id that was never met.
    BattlePassInfo* GetBattlePassInfo(const std::string& battlePassId);
    // The one that a spot offers, or null.
    BattlePassInfo* GetBattlePassAt(const std::string& spot);
    PassProgress GetPassProgress(const std::string& battlePassId);
    bool IsPremiumActive(const std::string& nonConsumableProductId) const;
    bool IsNonConsumableBought(const std::string& productId) const; // or an earlier one that came too late
    // Takes over the stages that the player hasn't reached. Throws if the campaign makes no sense, and changes nothing.
    void UpdateBattlePassStages(const Utilities::BoxedMap& attributes, const Orbisk::ProductList& products,
                                bool isExistedBefore, BattlePassInfo& pass);

    // Those of a pass that the player never met. Throws if the campaign makes no sense.
    static std::vector<BattlePassStage> ReadNewStages(const Utilities::BoxedMap& attributes,
                                                      const Orbisk::ProductList& products, const Tell& tell);
    // What opens the paid track. Throws unless the store sells exactly one of the products.
    static Orbisk::ProductPtr GetPurchaseProduct(const Orbisk::ProductList& products);

    // Rewards that can be taken now.
    std::vector<BattlePassStageReward> GetAvailableItems(const std::string& battlePassId);
    int GetNumberOfAvailableItems(const std::string& battlePassId);
    void UpdateLastKnownItemsToOpenCount(const std::string& battlePassId);
    // How much of each item they come to.
    std::map<std::string, float> GetAvailableItemsMerged(const std::string& battlePassId);
    std::map<std::string, float> GetAvailableItemsMerged(const std::vector<std::string>& battlePassIds);

    // Reports the stages that were completed since the last record, and records them.
    void ActiveBattlePassProcessing();
    void TrySubmitActiveBattlePassNewEarnedItems();
    void RecordActiveBattlePassProgress();

    std::vector<std::pair<std::string, BattlePassInfo*>> GetActiveBattlePasses();
    std::vector<std::string> GetNotActiveBattlePasses() const;
    void RemoveNotActiveBattlePasses();

    // Remembers what premium opens.
    void ApplyPurchase(const PurchaseInfo& purchase) override;

    std::string LogTag() const override { return Tag; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    std::shared_ptr<const Orbisk::MixedCampaign> CampaignAt(const std::string& spot) const; // null if it is no pass
    void ProcessActiveOffers();
    void RemoveOldRounds();
    void ProcessLimitedTimeOffer(const Orbisk::LtoInfo& offer);
    void InitializeBattlePass(const Orbisk::LtoInfo& offer, const Utilities::BoxedMap& attributes,
                              const Orbisk::ProductList& products);
    BattlePassInfo& AddBattlePass(const std::string& id, const Utilities::BoxedMap& attributes,
                                  const Orbisk::ProductList& products);
    void TurnTo(BattlePassInfo& pass);
    bool TurnToLatestPass(); // whether it wasn't the present one
    void PayForOldBattlePasses(const Orbisk::ProductDef& bonus);
    BattlePassInfo* FindPassOfPremium(const PurchaseInfo& purchase);
    void WatchCurrency(const std::string& currency);

    Tell Teller() const;
    static std::string GetRequired(const Utilities::BoxedMap& attributes, std::string_view key);
    static std::optional<std::vector<BattlePassStage>> ReadStages(const Utilities::BoxedMap& attributes,
                                                                  const Orbisk::ProductList& products, int from,
                                                                  int amount, const Tell& tell);
    static BattlePassStageReward GetRewardForStage(const Orbisk::ProductDef::Payouts& payouts, int stage,
                                                   const Tell& tell);
    static std::vector<BattlePassStageRewardItem> GetItemsFromPayout(const Orbisk::PayoutDef& payout);

    static constexpr char Tag[] = "BattlePass";

    std::set<std::string> _watchingCurrencies;
    Subject<> _battlePassUpdated;

    Need<AnalyticsService> _analyticsService{this};
    Need<BattlePassConfig> _battlePassConfig{this};
    Ready<BattlePassProfile> _battlePassProfile{this};
    Ready<CommonProfile> _commonProfile{this};
    Need<ProfileService> _profileService{this};
    Need<PurchasesProfile> _purchases{this};
    Ready<QuellonService> _quellonService{this};
    Ready<Wallet> _wallet{this};
    After<QuellonCampaigns, RefillService*> _after{this}; // it shows what an old pass pays
};

} // namespace Corvanne::Core

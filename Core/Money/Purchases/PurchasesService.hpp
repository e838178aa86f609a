#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Core/Money/Purchases/IStore.hpp"
#include "Core/Money/Purchases/PriceInfo.hpp"
#include "Core/Money/Purchases/PurchaseInfo.hpp"
#include "Core/Money/Purchases/PurchaseOutcome.hpp"
#include "Core/Money/Purchases/RestorePurchasesResult.hpp"
#include "Engine/Observables/Property.hpp"

#include <map>

namespace Corvanne::Core {

class AnalyticsService;
class CommonConfig;
class CommonProfile;
class ConfigService;
class NetworkService;
class ProfileService;
class PurchaseHandler;
class PurchasesProfile;
class SubscriptionWatch;
struct IAppEventRelay;
struct ILocalizer;

// Prices by product id. Each is there from the first look at it, with a text that does without a price until the store
// has told it.
class ProductPrices {
public:
    const Property<PriceInfo>& operator[](const std::string& productId) { return Get(productId); }

private:
    friend class PurchasesService;
    Property<PriceInfo>& Get(const std::string& productId);

    std::map<std::string, Property<PriceInfo>> _prices;
    ILocalizer* _localizer = nullptr;
};

// Sells the products of the store, and gives the player what was paid for whatever happens in between: the store holds
// a purchase open until it is saved here, and is asked at every start for what it still holds.
class PurchasesService final : public Service {
public:
    class ResetPurchasesLocker;

    ProductPrices Prices;

    // The caller names the product, where it was offered and in which campaign; the price is filled in. Applied: the
    // player has got it, and it is saved. Delayed: they get it when the purchase is approved, and can't buy the product
    // again until then. None: another purchase is under way.
    Task<CampaignResult> Purchase(PurchaseInfo purchase);
    // Products that may be sold from now on. Their prices follow in the background.
    void FetchProducts(const Orbisk::ProductList& products);
    // Waits until the store is ready. None for what it doesn't sell.
    Task<std::optional<StoreProduct>> GetProductAsync(std::string productId, std::stop_token token = {});
    // What the store says of a subscription (see SubscriptionModel), empty until it has said it.
    std::string GetSubscriptionMetadata(const std::string& productId) const;
    // The purchase with the price of its product, if the store has told one.
    PurchaseInfo WithPrice(PurchaseInfo purchase) const;
    // Gives back what is owned for ever, and the subscription.
    Task<RestorePurchasesResult> RestorePurchases();

    bool IsStoreReady() const { return _isReady; }
    // Those that the store has described, by id.
    const std::map<std::string, StoreProduct>& Products() const { return _products; }

    // Every purchase that was tried, however it ended.
    const Subject<const PurchaseOutcome&>& OnPurchaseFinished() const { return _purchaseFinished; }

    void Construct() override;
    std::string LogTag() const override { return "Purchases"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    Task<> KeepConnecting(std::stop_token token);
    Task<bool> TryToConnect();
    Task<> DescribeProducts(std::vector<std::string> productIds);
    Task<> TakeNewProducts(std::vector<std::string> productIds);

    // What the store holds for the player.
    Task<> TakeOver();
    Task<> WaitForListeners();
    Task<> DescribeUnfinished();
    bool TakeOver(const std::vector<StoreTransaction>& owned);
    void GrantLate(const StoreTransaction& transaction);
    bool GiveBack(const StoreTransaction& transaction);

    Task<PurchaseOutcome> TryToBuy(PurchaseInfo purchase);
    Task<bool> IsPending(std::string productId);
    Task<StorePurchase> BuyInStore(std::string productId, OfferedProduct offered);
    bool WriteDown(const std::string& productId, const OfferedProduct& offered);
    std::optional<OfferedProduct> TakeNote(const StoreTransaction& transaction);
    void Grant(const StoreTransaction& transaction, const PurchaseInfo& purchase);
    void Conclude(const PurchaseInfo& purchase, const PurchaseOutcome& outcome);

    std::map<std::string, std::shared_ptr<const Orbisk::ProductDef>> _offers; // the last ones of each id
    std::map<std::string, StoreProduct> _products;                            // described by the store
    Property<bool> _isReady;
    bool _isBusy = false; // a purchase or a restore is under way
    Subject<const PurchaseOutcome&> _purchaseFinished;

    Need<IStore> _store{this};
    Need<PurchaseHandler> _purchaseHandler{this};
    Need<AnalyticsService> _analytics{this};
    Need<IAppEventRelay> _events{this};
    Need<CommonProfile> _profile{this};
    Need<PurchasesProfile> _purchases{this};
    Need<CommonConfig> _config{this};
    Need<ILocalizer> _localizer{this};
    Need<All<Service>> _services{this};
    Ready<ProfileService> _profileService{this};
    Ready<SubscriptionWatch> _subscription{this};
    After<ConfigService, NetworkService, ResetPurchasesLocker> _after{this};
};

// Completes a reset of all purchases that an earlier run had begun, before the store is used.
class PurchasesService::ResetPurchasesLocker final : public Service {
protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    Need<IStore> _store{this};
    Need<CommonProfile> _profile{this};
    Ready<ProfileService> _profileService{this};
    Ready<SubscriptionWatch> _subscription{this};
};

} // namespace Corvanne::Core

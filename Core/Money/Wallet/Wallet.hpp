#pragma once

#include "CampaignSdk/Types/SubscriptionStatus.hpp"
#include "Core/Base/Config/WalletSettings.hpp"
#include "Core/Base/Services/Service.hpp"
#include "Core/Money/Purchases/IPurchaseHandler.hpp"
#include "Engine/Observables/Property.hpp"

#include <string>
#include <vector>

namespace Corvanne::Core {

class CommonConfig;
class CommonProfile;
class ConfigService;
class Wallet;

// What came and went at one time, and for what.
struct WalletChange {
    struct Item {
        std::string Name;
        int Difference = 0; // of a timer in seconds; 1 or -1 for what is owned or not
        int Amount = 0;     // afterwards
        WalletTransactionData Reports;
    };
    std::string Source;
    const PurchaseInfo* Purchase = nullptr; // none if nothing was bought
    std::vector<Item> Items;
};

// The numbers of things that the player owns, by name.
class CurrencyWalletHandler {
public:
    // Made at the first look, with what a new player has. Throws for a name without settings.
    const Property<int>& Get(const std::string& name);
    template <Utilities::ListedEnum E>
    const Property<int>& Get(E type)
    {
        return Get(Utilities::EnumText(type));
    }
    // The same number without making anything, for whoever only shows it.
    int Count(const std::string& name) const;
    void Set(const std::string& name, int amount);

private:
    friend class Wallet;
    explicit CurrencyWalletHandler(Wallet& wallet) : _wallet(wallet) {}
    const CurrencySettings& Settings(const std::string& name) const;
    Property<int>& Amount(const std::string& name);

    Wallet& _wallet;
};

// What is bought once and for all.
class NonConsumableWalletHandler {
public:
    const Property<bool>& Get(const std::string& id) { return Owned(id); }
    const Property<bool>& Get(NonConsumableType type) { return Get(Utilities::EnumText(type)); }
    bool IsOwned(const std::string& id) const; // makes nothing, like Count above
    bool IsOwned(NonConsumableType type) const { return IsOwned(Utilities::EnumText(type)); }

private:
    friend class Wallet;
    explicit NonConsumableWalletHandler(Wallet& wallet) : _wallet(wallet) {}
    Property<bool>& Owned(const std::string& id);

    Wallet& _wallet;
};

class SubscriptionWalletHandler {
public:
    const Property<Orbisk::SubscriptionStatus>& Status() const;
    bool IsActive() const { return Orbisk::IsActive(Status()); }

private:
    friend class Wallet;
    explicit SubscriptionWalletHandler(Wallet& wallet) : _wallet(wallet) {}

    Wallet& _wallet;
};

// Everything that the player can earn, buy and spend. Whoever changes it says for what. One call is one change: it is
// told once and saved once.
class Wallet final : public Service, public IPurchaseHandler {
public:
    CurrencyWalletHandler Currencies{*this};
    NonConsumableWalletHandler NonConsumables{*this};
    SubscriptionWalletHandler Subscription{*this};

    void Add(const std::string& name, int amount, const std::string& source);
    // False, and nothing is taken, when there is less.
    bool Remove(const std::string& name, int amount, const std::string& source);
    void Set(const std::string& name, int amount, const std::string& source);
    void Set(NonConsumableType type, bool isOwned, const std::string& source);
    template <Utilities::ListedEnum E>
    void Add(E type, int amount, const std::string& source = {})
    {
        Add(Utilities::EnumText(type), amount, source);
    }
    template <Utilities::ListedEnum E>
    bool Remove(E type, int amount, const std::string& source = {})
    {
        return Remove(Utilities::EnumText(type), amount, source);
    }
    template <Utilities::ListedEnum E>
    void Set(E type, int amount, const std::string& source)
    {
        Set(Utilities::EnumText(type), amount, source);
    }

    // Whether the product is had once and for all, and the player has it or all that it gives. A subscription is owned
    // while it is active.
    bool Owns(const Orbisk::ProductDef& product) const;

    // Whether this is something that a player can have.
    bool CanGive(const Orbisk::PayoutDef& payout) const;
    // Gives the player everything that a product contains, and has it written at once.
    void ApplyPurchase(const PurchaseInfo& purchase) override;

    // After all values have been set, before they are saved.
    const Subject<const WalletChange&>& OnChanged() const { return _changed; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    friend class CurrencyWalletHandler;
    friend class NonConsumableWalletHandler;
    friend class SubscriptionWalletHandler;

    // These set a value and note it in the change.
    void AddAmount(WalletChange& change, const std::string& name, int difference);
    void AddTime(WalletChange& change, const std::string& name, double seconds);
    bool TryAddElement(WalletChange& change, const CollectionsSettings& collection, const std::string& element);
    void SetOwned(WalletChange& change, const std::string& name, bool isOwned);
    bool IsNonConsumable(const std::string& name) const;
    bool TryPay(WalletChange& change, const Orbisk::PayoutDef& payout);
    // Tells of the change and saves it, if there is any.
    void Finish(const WalletChange& change, bool saveImmediately = false);
    void CompleteSettings();
    void TakeCaches();

    Need<CommonConfig> _config{this};
    Ready<CommonProfile> _profile{this};
    Subject<const WalletChange&> _changed;
    After<ConfigService> _after{this};
};

} // namespace Corvanne::Core

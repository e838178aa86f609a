/*
 * Keeps the player's amounts, timers, collections and one-time items in the profile and carries
 * changes to them along one path. A public method opens a WalletChange, the private helpers set
 * the values and note an item for each, and Finish tells the subscribers and then saves. Amounts,
 * elements and one-time items are noted only when they really change, so a call without effect
 * ends silently. At the start the settings are completed first, then what the profile's caches
 * hold is taken in without telling anyone.
 */
#include "Core/Money/Wallet/Wallet.hpp"

#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Config/DeclaredItems.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"

#include <limits>

namespace Corvanne::Core {

namespace {

constexpr int Most = std::numeric_limits<int>::max();
constexpr float MostAtOnce = 100'000'000; // an offer may still multiply it

// Converting a double outside the range of int is undefined, so it is clamped first: 3e9 becomes
// 2147483647. Fractions are cut off, 2.9 becomes 2.
int Whole(double number) { return static_cast<int>(std::clamp<double>(number, -Most, Most)); }

// What offers give as the first is known everywhere else as the second.
std::string OwnedId(const std::string& name)
{
    return name == "no_ads" ? Utilities::EnumText(NonConsumableType::NoAds) : name;
}

} // namespace

// ---- Handlers

const Property<int>& CurrencyWalletHandler::Get(const std::string& name) { return Amount(name); }

// An empty source still goes the whole way through the wallet, so the change is told and saved.
void CurrencyWalletHandler::Set(const std::string& name, int amount) { _wallet.Set(name, amount, {}); }

int CurrencyWalletHandler::Count(const std::string& name) const
{
    auto amount = _wallet._profile->Wallet.Find(name);
    // Settings are needed only when the profile has no entry yet. A stored amount is thus returned
    // even for a name without settings, where Amount would throw.
    return amount ? amount->Value() : Settings(name).Default;
}

const CurrencySettings& CurrencyWalletHandler::Settings(const std::string& name) const
{
    if (auto settings = _wallet._config->GetCurrencySettings(name))
        return *settings;
    throw std::out_of_range("Can't found settings for '" + name + "'!");
}

Property<int>& CurrencyWalletHandler::Amount(const std::string& name)
{
    auto& profile = *_wallet._profile;
    // The default is looked up before the call, so a name without settings throws before an entry
    // is made.
    auto& amount = profile.Wallet.GetOrAdd(name, Settings(name).Default);
    // The insertion succeeds only the first time, so later looks at the same currency cause no
    // save.
    if (profile.UsedCurrencies.insert(name).second)
        profile.Save();
    return amount;
}

bool NonConsumableWalletHandler::IsOwned(const std::string& id) const
{
    auto owned = _wallet._profile->NonConsumables.Find(OwnedId(id));
    // No entry counts as not owned.
    return owned && *owned;
}

Property<bool>& NonConsumableWalletHandler::Owned(const std::string& id)
{
    return _wallet._profile->NonConsumables.GetOrAdd(OwnedId(id));
}

const Property<Orbisk::SubscriptionStatus>& SubscriptionWalletHandler::Status() const
{
    return _wallet._profile->SubscriptionStatus;
}

// ---- Start

Task<> Wallet::InitializeAsync(std::stop_token)
{
    // Must come first, because TakeCaches passes over amounts whose name has no settings.
    CompleteSettings();
    TakeCaches();
    return FinishedTask();
}

// Boards ask for their boosters even if the file that describes them can't be read.
void Wallet::CompleteSettings()
{
    for (auto& [type, names] : DeclaredItems::Known().Currencies)
        for (auto& name : names.Members)
            if (!_config->GetCurrencySettings(name))
                _config->Currencies.emplace_back().Name = name;
}

// Older versions put aside what they could not add at once.
void Wallet::TakeCaches()
{
    // Taking the caches out empties them, so the same amounts are not added again at the next
    // start.
    auto amounts = std::exchange(_profile->WalletCache, {});
    auto times = std::exchange(_profile->TimersCache, {});
    auto collections = std::exchange(_profile->CollectionsCache, {});
    if (amounts.empty() && times.empty() && collections.empty())
        return;
    // Only there because the helpers need one. It never reaches Finish, so subscribers hear
    // nothing and the save below has to be made here.
    WalletChange untold;
    for (auto& [name, amount] : amounts)
        if (_config->GetCurrencySettings(name))
            AddAmount(untold, name, amount);
    for (auto& [name, seconds] : times)
        AddTime(untold, name, seconds);
    for (auto& [name, elements] : collections) {
        auto& owned = _profile->Collections[name];
        // Joins the bits, so that what was owned stays owned: 5 and 3 give 7.
        owned = owned | elements;
    }
    _profile->Save();
}

// ---- Changes

void Wallet::Add(const std::string& name, int amount, const std::string& source)
{
    if (amount < 0)
        return LogError("Can't add " + std::to_string(amount) + " " + name + " for " + source);
    WalletChange change{source};
    AddAmount(change, name, amount);
    Finish(change);
}

bool Wallet::Remove(const std::string& name, int amount, const std::string& source)
{
    if (amount < 0)
        LogError("Can't remove " + std::to_string(amount) + " " + name + " for " + source);
    // A negative amount ends the test before the wallet is asked. Since there is enough, AddAmount
    // doesn't shorten the difference: 50 of 30 is refused, 30 of 30 leaves 0. Removing 0 succeeds
    // and is not told.
    if (amount < 0 || Currencies.Get(name) < amount)
        return false;
    WalletChange change{source};
    AddAmount(change, name, -amount);
    Finish(change);
    return true;
}

void Wallet::Set(const std::string& name, int amount, const std::string& source)
{
    if (amount < 0)
        return LogError("Nobody can have " + std::to_string(amount) + " " + name + " for " + source);
    WalletChange change{source};
    // Goes in as a difference, so that subscribers see what came or went: 80 in place of 50 is
    // told as 30, 50 in place of 50 not at all.
    AddAmount(change, name, amount - Currencies.Get(name));
    Finish(change);
}

void Wallet::Set(NonConsumableType type, bool isOwned, const std::string& source)
{
    WalletChange change{source};
    SetOwned(change, Utilities::EnumText(type), isOwned);
    Finish(change);
}

bool Wallet::Owns(const Orbisk::ProductDef& product) const
{
    auto type = ProductDefExtensions::ToProductType(product);
    if (type == StoreProductType::Subscription)
        return Subscription.IsActive() && _profile->SubscriptionProduct.Value() == product.Id;
    // Whatever can be bought repeatedly is never owned.
    if (type != StoreProductType::NonConsumable)
        return false;
    // Either the product itself was bought, or everything it gives is owned already. The test for
    // an empty payout is needed because all_of is true for an empty range.
    return _profile->BoughtNonConsumables.contains(product.Id) ||
           (!product.Payout.empty() && std::ranges::all_of(product.Payout, [this](auto& payout) {
               return IsNonConsumable(payout.Type) && NonConsumables.IsOwned(payout.Type);
           }));
}

bool Wallet::IsNonConsumable(const std::string& name) const
{
    auto currency = _config->GetCurrencySettings(name);
    return _config->GetNonConsumableSettings(OwnedId(name)) ||
           (currency && currency->ValueType == CurrencyValueType::NonConsumable);
}

bool Wallet::CanGive(const Orbisk::PayoutDef& payout) const
{
    return IsNonConsumable(payout.Type) ||
           (_config->GetCurrencySettings(payout.Type) && payout.Quantity > 0 && payout.Quantity <= MostAtOnce) ||
           std::ranges::any_of(_config->Collections, [&](auto& collection) {
               // For a collection "hats" the prefix is "skins_hats_", so "skins_hats_red" asks for
               // its element "red".
               auto prefix = "skins_" + collection.Name + "_";
               return payout.Type.starts_with(prefix) &&
                      _config->GetCollectionItemSettings(&collection, payout.Type.substr(prefix.size()));
           });
}

void Wallet::ApplyPurchase(const PurchaseInfo& purchase)
{
    auto& product = *purchase.Product;
    // The change points to the purchase, which therefore has to live until Finish has told of it.
    WalletChange change{purchase.Source.empty() ? ProductDefExtensions::ToSource(product) : purchase.Source, &purchase};
    // One payout that can't be given is logged and doesn't hold up the others. All that succeed
    // share one change.
    for (auto& payout : product.Payout)
        if (!TryPay(change, payout))
            LogError(fmt::format("{} gives {} '{}', which can't be had", product.Id, payout.Quantity, payout.Type));
    Finish(change, true);
}

bool Wallet::TryPay(WalletChange& change, const Orbisk::PayoutDef& payout)
{
    auto& name = payout.Type;
    // Asked first, because a currency's settings can also mark it as non-consumable, and it would
    // otherwise be added as an amount.
    if (IsNonConsumable(name)) {
        SetOwned(change, name, true);
        return true;
    }
    auto currency = _config->GetCurrencySettings(name);
    if (currency && payout.Quantity >= 0) {
        if (currency->ValueType == CurrencyValueType::Timer)
            AddTime(change, name, payout.Quantity);
        else
            AddAmount(change, name, Whole(payout.Quantity));
        return true;
    }
    for (auto& collection : _config->Collections)
        if (auto prefix = "skins_" + collection.Name + "_"; name.starts_with(prefix))
            return TryAddElement(change, collection, name.substr(prefix.size()));
    return false;
}

void Wallet::AddAmount(WalletChange& change, const std::string& name, int difference)
{
    auto& amount = Currencies.Amount(name);
    // Keeps the amount between 0 and Most without an overflow. With 5 owned, a difference of -8
    // becomes -5, and that is also what the change reports.
    difference = std::clamp(difference, -amount, Most - amount);
    if (difference == 0)
        return;
    amount = amount + difference;
    // The settings exist here, since Amount throws for a name without them.
    change.Items.push_back({name, difference, amount, *_config->GetCurrencySettings(name)});
}

void Wallet::AddTime(WalletChange& change, const std::string& name, double seconds)
{
    auto& time = _profile->Timers[name];
    time = time + Utilities::TimeSpan::FromSeconds(seconds);
    auto settings = _config->GetCurrencySettings(name);
    // The item has whole seconds, while the timer keeps the fraction: 90.5 more are noted as 90.
    // Unlike amounts, timers need no settings, and the item then has empty report data.
    change.Items.push_back({name, Whole(seconds), Whole(time->TotalSeconds()),
                            settings ? WalletTransactionData(*settings) : WalletTransactionData()});
}

// Each element is one bit, by its place in the collection.
bool Wallet::TryAddElement(WalletChange& change, const CollectionsSettings& collection, const std::string& element)
{
    auto place = std::ranges::find(collection.Items, element, &CollectionItemSettings::Name) - collection.Items.begin();
    // An unknown element gives the size as its place. Places from 32 on are refused, because
    // shifting a 32-bit 1 that far is undefined.
    if (place == std::ssize(collection.Items) || place >= 32)
        return false;
    auto& owned = _profile->Collections[collection.Name];
    // The third item has place 2 and thus bit 4. If that is set already, nothing is noted, but the
    // payout still counts as given.
    if (auto bit = 1u << place; !(owned & bit)) {
        owned = owned | bit;
        change.Items.push_back({element, 1, 1, collection});
    }
    return true;
}

void Wallet::SetOwned(WalletChange& change, const std::string& name, bool isOwned)
{
    auto& owned = NonConsumables.Owned(name);
    // Without this, owning something twice would be told as a second gain.
    if (owned == isOwned)
        return;
    owned = isOwned;
    auto settings = _config->GetNonConsumableSettings(name);
    change.Items.push_back({name, isOwned ? 1 : -1, isOwned ? 1 : 0,
                            settings ? WalletTransactionData(*settings) : WalletTransactionData()});
}

void Wallet::Finish(const WalletChange& change, bool saveImmediately)
{
    // Reached with no items when, for example, 0 was added or an amount already stood at its
    // limit.
    if (change.Items.empty())
        return;
    _changed(change);
    _profile->Save(saveImmediately);
}

} // namespace Corvanne::Core

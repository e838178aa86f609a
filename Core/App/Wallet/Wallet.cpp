/*
 * Keeps the player's currencies and owned items in the profile and reports what changes. Add and
 * Remove work out a new total and pass it to Set, which records the difference and ends in Finish,
 * where the change is announced and saved. Negative amounts are logged and refused before anything
 * is touched.
 */
#include "Core/App/Wallet/Wallet.hpp"

#include "Core/App/Config/CommonConfig.hpp"
#include "Core/App/Config/ConfigService.hpp"
#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/App/Profile/ProfileService.hpp"

namespace Corvanne::Core {

const Property<int>& CurrencyWalletHandler::Get(const std::string& name) { return Amount(name); }

// Goes through the wallet, so the change is announced and saved like any other, but with an empty
// source.
void CurrencyWalletHandler::Set(const std::string& name, int amount) { _wallet.Set(name, amount, {}); }

Property<int>& CurrencyWalletHandler::Amount(const std::string& name)
{
    // A name without settings throws, so a misspelt currency never gets into the profile.
    auto settings = _wallet._config->GetCurrencySettings(name);
    if (!settings)
        throw std::out_of_range("Can't found settings for '" + name + "'!");
    auto& profile = *_wallet._profile;
    auto& amount = profile.Wallet.GetOrAdd(name, settings->Default);
    // The insertion succeeds only for a new name, so reading a currency saves the profile once at
    // most.
    if (profile.UsedCurrencies.insert(name).second)
        profile.Save();
    return amount;
}

Property<bool>& NonConsumableWalletHandler::Owned(const std::string& id)
{
    // Offers pay the first name, the settings know the second.
    return _wallet._profile->NonConsumables.GetOrAdd(id == "no_ads" ? Utilities::EnumText(NonConsumableType::NoAds)
                                                                    : id);
}

const Property<Orbisk::SubscriptionStatus>& SubscriptionWalletHandler::Status() const
{
    return _wallet._profile->SubscriptionStatus;
}

Wallet::Wallet() = default;
Wallet::~Wallet() = default;

void Wallet::Add(const std::string& name, int amount, const std::string& source)
{
    if (amount < 0)
        return LogError("Can't add " + std::to_string(amount) + " " + name + " for " + source);
    Set(name, Currencies.Get(name) + amount, source);
}

bool Wallet::Remove(const std::string& name, int amount, const std::string& source)
{
    if (amount < 0)
        return LogError("Can't remove " + std::to_string(amount) + " " + name + " for " + source), false;
    if (Currencies.Get(name) < amount)
        return false;
    Set(name, Currencies.Get(name) - amount, source);
    return true;
}

void Wallet::Set(const std::string& name, int amount, const std::string& source)
{
    if (amount < 0)
        return LogError("Can't have " + std::to_string(amount) + " " + name + " for " + source);
    WalletChange change{source};
    SetAmount(change, name, amount);
    Finish(change);
}

void Wallet::Set(NonConsumableType type, bool isOwned, const std::string& source)
{
    auto name = Utilities::EnumText(type);
    auto& owned = NonConsumables.Owned(name);
    // An unchanged state causes neither an event nor a save.
    if (owned == isOwned)
        return;
    owned = isOwned;
    // The item carries the difference, 1 or -1, and then the new state as its amount.
    Finish({source, nullptr, {{name, isOwned ? 1 : -1, isOwned}}});
}

void Wallet::SetAmount(WalletChange& change, const std::string& name, int amount)
{
    auto& owned = Currencies.Amount(name);
    // Going from 100 to 70 records -30 and 70. A difference of zero records nothing, and Finish
    // then does nothing either.
    if (int difference = amount - owned) {
        owned = amount;
        change.Items.push_back({name, difference, amount});
    }
}

void Wallet::Finish(const WalletChange& change)
{
    if (change.Items.empty())
        return;
    // Listeners are called before the save, so what they change in the profile is there when it is
    // saved.
    _changed(change);
    _profile->Save();
}

} // namespace Corvanne::Core

#include "Core/App/Wallet/Wallet.hpp"

#include "Core/App/Config/CommonConfig.hpp"
#include "Core/App/Profile/CommonProfile.hpp"
#include "Engine/Log.hpp"

namespace Corvanne::Core {

const Property<int>& CurrencyWalletHandler::Get(const std::string& name) { return Amount(name); }

Property<int>& CurrencyWalletHandler::Amount(const std::string& name)
{
    auto& amount = _profile->Wallet.GetOrAdd(name);
    if (_profile->UsedCurrencies.insert(name).second) {
        if (auto settings = _config->GetCurrencySettings(name))
            amount = amount.Value() + settings->Default;
        _profile->Save();
    }
    return amount;
}

void Wallet::Construct()
{
    Currencies._config = _config;
    Currencies._profile = _profile;
}

const Property<bool>& Wallet::NonConsumable(NonConsumableType type) const
{
    return Currencies._profile->NonConsumables.GetOrAdd(Utilities::EnumText(type));
}

const Property<Orbisk::SubscriptionStatus>& Wallet::Subscription() const
{
    return Currencies._profile->SubscriptionStatus;
}

void Wallet::Add(const std::string& name, int amount, const std::string& source)
{
    auto& owned = Currencies.Amount(name);
    owned = owned.Value() + amount;
    Currencies._profile->Save();
    Log::Info("Wallet: " + std::to_string(amount) + " " + name + " for " + source);
}

bool Wallet::Remove(const std::string& name, int amount, const std::string& source)
{
    if (amount < 0 || Currencies.Amount(name) < amount)
        return false;
    Add(name, -amount, source);
    return true;
}

} // namespace Corvanne::Core

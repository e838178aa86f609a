#pragma once

#include "Core/App/Wallet/WalletSettings.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Object.hpp"
#include "Engine/Observables/Property.hpp"
#include "Runtime/Core/Types/SubscriptionStatus.hpp"

#include <string>

namespace Corvanne::Core {

class CommonConfig;
class CommonProfile;

// The numbers of things that the player owns, by name. They are part of the saved profile.
class CurrencyWalletHandler {
public:
    // Made at the first look, with what a new player has.
    const Property<int>& Get(const std::string& name);
    template <Utilities::ListedEnum E>
    const Property<int>& Get(E type)
    {
        return Get(Utilities::EnumText(type));
    }

private:
    friend class Wallet;
    Property<int>& Amount(const std::string& name);

    CommonConfig* _config = nullptr;
    CommonProfile* _profile = nullptr;
};

// Everything that the player can earn, buy and spend. Whoever changes it says for what.
class Wallet final : public Object {
public:
    CurrencyWalletHandler Currencies;

    void Construct() override;

    // Whether the player owns something that is bought once and for all.
    const Property<bool>& NonConsumable(NonConsumableType type) const;
    const Property<Orbisk::SubscriptionStatus>& Subscription() const;

    void Add(const std::string& name, int amount, const std::string& source);
    // False, and nothing is taken, when there is less.
    bool Remove(const std::string& name, int amount, const std::string& source);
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

private:
    Need<CommonConfig> _config{this};
    Need<CommonProfile> _profile{this};
};

} // namespace Corvanne::Core

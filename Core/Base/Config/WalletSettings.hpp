// What the common configuration says of everything that a wallet can hold.
#pragma once

#include "SceneUtilities/AssetReference.hpp"
#include "Utilities/EnumTable.hpp"

#include <map>
#include <string>
#include <vector>

namespace Corvanne::Core {

enum class CurrencyValueType { Currency, Timer, NonConsumable };
constexpr auto EnumTable(CurrencyValueType) { return Utilities::OwnNames<CurrencyValueType>(); }

enum class NonConsumableType { NoAds };
constexpr auto EnumTable(NonConsumableType)
{
    return std::to_array<Utilities::EnumEntry<NonConsumableType>>({{NonConsumableType::NoAds, "NoAds", "noads"}});
}

struct WalletTransactionData {
    bool TrackIncome = true; // whether changes are told to the back end
    bool TrackExpense = true;
    static void Describe(Utilities::MemberTable& table);
};

struct WalletCurrencyData : WalletTransactionData {
    std::string Name; // the item's name wherever it is looked up
    Utilities::AssetReference DefaultIcon;
    static void Describe(Utilities::MemberTable& table);
};

struct CurrencySettings : WalletCurrencyData {
    int Default = 0; // what a new player has
    CurrencyValueType ValueType = CurrencyValueType::Currency;
    std::map<std::string, Utilities::AssetReference> OtherIcons;
    static void Describe(Utilities::MemberTable& table);
};

struct NonConsumablesSettings : WalletCurrencyData {};
struct SubscriptionsSettings : WalletCurrencyData {};

struct CollectionItemSettings {
    std::string Id;
    std::string Name;
    std::string Quality;
    Utilities::AssetReference Icon;
    static void Describe(Utilities::MemberTable& table);
};

struct CollectionsSettings : WalletCurrencyData {
    std::vector<CollectionItemSettings> Items;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Core

/*
 * Lists the members of the wallet's settings under the names that go with them in JSON. Each
 * Describe calls that of its base first, because a static function of the same name hides the
 * inherited one. Types that add no members simply inherit the function.
 */
#include "Core/Base/Config/WalletSettings.hpp"

namespace Corvanne::Core {

using Utilities::MemberTable;

void WalletTransactionData::Describe(MemberTable& table)
{
    table.Member("TrackIncome", &WalletTransactionData::TrackIncome);
    table.Member("TrackExpense", &WalletTransactionData::TrackExpense);
}

void WalletCurrencyData::Describe(MemberTable& table)
{
    WalletTransactionData::Describe(table);
    table.Member("Name", &WalletCurrencyData::Name);
    table.Member("DefaultIcon", &WalletCurrencyData::DefaultIcon);
}

void CurrencySettings::Describe(MemberTable& table)
{
    // The chain gives seven members: TrackIncome, TrackExpense, Name and DefaultIcon from the
    // bases, then the three below.
    WalletCurrencyData::Describe(table);
    table.Member("Default", &CurrencySettings::Default);
    table.Member("ValueType", &CurrencySettings::ValueType);
    table.Member("OtherIcons", &CurrencySettings::OtherIcons);
}

void CollectionItemSettings::Describe(MemberTable& table)
{
    table.Member("Id", &CollectionItemSettings::Id);
    table.Member("Name", &CollectionItemSettings::Name);
    table.Member("Quality", &CollectionItemSettings::Quality);
    table.Member("Icon", &CollectionItemSettings::Icon);
}

void CollectionsSettings::Describe(MemberTable& table)
{
    WalletCurrencyData::Describe(table);
    table.Member("Items", &CollectionsSettings::Items);
}

} // namespace Corvanne::Core

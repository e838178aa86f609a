#pragma once

#include "Utilities/EnumTable.hpp"

namespace Corvanne::Pimbrel {

// What the game's wallet holds, with the names under which the wallet keeps it.
enum class BaseCurrencyType { Coins, CancelMove, AdditionalBox, Transfer, Revive, NoAds, Skins };
constexpr auto EnumTable(BaseCurrencyType)
{
    using enum BaseCurrencyType;
    return std::to_array<Utilities::EnumEntry<BaseCurrencyType>>({{Coins, "Coins", "coins"},
                                                                  {CancelMove, "CancelMove", "cancel_move"},
                                                                  {AdditionalBox, "AdditionalBox", "additional_box"},
                                                                  {Transfer, "Transfer", "hop"},
                                                                  {Revive, "Revive", "revive"},
                                                                  {NoAds, "NoAds", "no_ads"},
                                                                  {Skins, "Skins", "skins"}});
}

// What fills a battle pass. It buys nothing.
enum class PassCurrencyType { Stars };
constexpr auto EnumTable(PassCurrencyType)
{
    return std::to_array<Utilities::EnumEntry<PassCurrencyType>>({{PassCurrencyType::Stars, "Stars", "stars"}});
}

} // namespace Corvanne::Pimbrel

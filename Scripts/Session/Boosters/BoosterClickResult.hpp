#pragma once

#include "Engine/Flows/Task.hpp"
#include "Utilities/EnumTable.hpp"

#include <functional>
#include <optional>

namespace Corvanne::Pimbrel {

// What the player owns a number of. The texts are the names in the wallet.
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

// How the press of a booster ended.
enum class BoosterClickResult { Used, Cancelled, BuySuccess, BuyAndUse, BuyFail, CancelledByAnotherBooster };
constexpr auto EnumTable(BoosterClickResult)
{
    using enum BoosterClickResult;
    return std::to_array<Utilities::EnumEntry<BoosterClickResult>>(
        {{Used, "Used"},
         {Cancelled, "Cancelled"},
         {BuySuccess, "BuySuccess"},
         {BuyAndUse, "BuyAndUse"},
         {BuyFail, "BuyFail"},
         {CancelledByAnotherBooster, "CancelledByAnotherBooster"}});
}

// Waits for the end of a press; no result if the wait was cancelled or nothing is pressed.
using WaitBoosterClick = std::function<Engine::Task<std::optional<BoosterClickResult>>(std::stop_token)>;

} // namespace Corvanne::Pimbrel

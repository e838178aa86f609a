#pragma once

#include "Engine/Flows/Task.hpp"
#include "Game/Configs/BaseCurrencyType.hpp"

#include <functional>
#include <optional>

namespace Corvanne::Pimbrel {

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
using WaitBoosterClick = std::function<Task<std::optional<BoosterClickResult>>(std::stop_token)>;

} // namespace Corvanne::Pimbrel

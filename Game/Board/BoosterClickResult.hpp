#pragma once

#include "Engine/Flows/Task.hpp"
#include "Game/Configs/BaseCurrencyType.hpp"

#include <functional>
#include <optional>

namespace Corvanne::Pimbrel {

// How the press of a booster ended.
enum class BoosterClickResult { Used, Cancelled, BuySuccess, BuyAndUse, BuyFail, CancelledByAnotherBooster };
constexpr auto EnumTable(BoosterClickResult) { return Utilities::OwnNames<BoosterClickResult>(); }

// Waits for the end of a press; no result if the wait was cancelled or nothing is pressed.
using WaitBoosterClick = std::function<Task<std::optional<BoosterClickResult>>(std::stop_token)>;

} // namespace Corvanne::Pimbrel

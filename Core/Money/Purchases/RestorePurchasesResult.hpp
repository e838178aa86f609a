#pragma once

#include "Utilities/EnumTable.hpp"

namespace Corvanne::Core {

enum class RestorePurchasesResult {
    RestoreSuccessful,
    NothingRestore, // the player owns nothing in the store that isn't here
    StoreNotReady,
    RestoreFail,
    NoInternet,
    StoreError,
    PurchasingIsBusy
};
constexpr auto EnumTable(RestorePurchasesResult) { return Utilities::OwnNames<RestorePurchasesResult>(); }

} // namespace Corvanne::Core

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
constexpr auto EnumTable(RestorePurchasesResult)
{
    using enum RestorePurchasesResult;
    return std::to_array<Utilities::EnumEntry<RestorePurchasesResult>>({{RestoreSuccessful, "RestoreSuccessful"},
                                                                        {NothingRestore, "NothingRestore"},
                                                                        {StoreNotReady, "StoreNotReady"},
                                                                        {RestoreFail, "RestoreFail"},
                                                                        {NoInternet, "NoInternet"},
                                                                        {StoreError, "StoreError"},
                                                                        {PurchasingIsBusy, "PurchasingIsBusy"}});
}

} // namespace Corvanne::Core

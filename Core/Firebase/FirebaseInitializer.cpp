/*
 * Asks Firebase whether its dependencies are there, waits a limited time for the answer and keeps
 * the outcome as a status. A status other than Available is logged, not thrown on.
 */
#include "Core/Firebase/FirebaseInitializer.hpp"

#include "Core/App/Modules/ILoadingView.hpp"
#include "Engine/Flows/Waits.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

Task<> FirebaseInitializer::InitializeAsync(std::stop_token token)
{
    std::string reason;
    // Set before the check, so that a timeout or a failure leaves UnavailableOther and not an
    // older status.
    _status = FirebaseStatus::UnavailableOther;
    try {
        auto check = _firebase->CheckDependencies();
        if (co_await EndsWithin(TimeLimit, check, std::move(token)))
            _status = co_await check;
        else
            reason = ", no answer";
    } catch (const std::runtime_error& failure) {
        reason = std::string(", ") + failure.what();
    }
    if (_status != FirebaseStatus::Available)
        LogError(fmt::format("Failed to initialize Firebase. DependencyStatus is {}{}", Utilities::EnumName(_status),
                             reason));
}

} // namespace Corvanne::Core

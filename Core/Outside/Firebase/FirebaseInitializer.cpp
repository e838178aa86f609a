/*
 * Checks the platform's dependencies and keeps the status for services that start later. A timeout
 * or a std::runtime_error doesn't fail the start: the status is then UnavailableOther, and the log
 * names the reason.
 */
#include "Core/Outside/Firebase/FirebaseInitializer.hpp"

#include "Core/Base/Modules/ILoadingView.hpp"
#include "Engine/Flows/Waits.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

Task<> FirebaseInitializer::InitializeAsync(std::stop_token token)
{
    std::string reason;
    auto status = FirebaseStatus::UnavailableOther;
    try {
        auto check = _firebase->CheckDependencies();
        // EndsWithin only says whether the check ended in time; the status comes from awaiting the
        // same task again.
        if (co_await EndsWithin(TimeLimit, check, std::move(token)))
            status = co_await check;
        else
            reason = ", no answer";
    } catch (const std::runtime_error& failure) {
        reason = std::string(", ") + failure.what();
    }
    if (status != FirebaseStatus::Available)
        LogError(fmt::format("Failed to initialize Firebase. DependencyStatus is {}{}", Utilities::EnumName(status),
                             reason));
    _status = status;
}

} // namespace Corvanne::Core

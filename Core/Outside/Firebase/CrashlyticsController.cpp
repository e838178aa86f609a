/*
 * Passes exceptions, log lines and keys on to the crash reporter, or holds them back until
 * InitializeAsync finds Firebase ready. The flag _isReporting decides between the two in each
 * public method, and the start hands over what has gathered.
 */
#include "Core/Outside/Firebase/CrashlyticsController.hpp"

#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Outside/Firebase/FirebaseInitializer.hpp"
#include "Core/Outside/Firebase/ICrashReporter.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

namespace {

// Keeps the list at 100 entries: the 101st pushes out the first.
template <class T>
void Keep(std::deque<T>& list, T entry)
{
    constexpr std::size_t most = 100;
    if (list.size() == most)
        list.pop_front();
    list.push_back(std::move(entry));
}

} // namespace

Task<> CrashlyticsController::InitializeAsync(std::stop_token)
{
    if (_firebase->State() != ServiceState::Ready) {
        LogError(
            fmt::format("Crashlytics - can't start because Firebase isn't available. FirebaseInitializer.State: {}",
                        Utilities::EnumName(_firebase->State())));
        // The flag stays false, so later entries go on gathering within their limits.
        co_return;
    }
    _isReporting = true;
    _reporter->SetUserId(_userInfo->Id());
    // The user and the keys go first, so that the reporter has them when the delayed failures
    // arrive. Each exchange also empties the member.
    for (auto& [key, value] : std::exchange(_delayedKeys, {}))
        _reporter->SetCustomKey(key, value);
    for (auto& [failure, log] : std::exchange(_delayedExceptions, {}))
        Report(failure, log);
    for (auto& log : std::exchange(_delayedLogs, {}))
        _reporter->LogLine(log);
    SetUnobservedFailureHandler([this](std::exception_ptr failure) {
        Log::Exception(failure, "A flow that nobody awaits failed");
        _reporter->ReportException(failure);
    });
}

void CrashlyticsController::Terminate()
{
    // The handler holds this object and has to go before it does. If none was set here, another's
    // is left alone.
    if (_isReporting) // and goes on: services that end later may fail, too
        SetUnobservedFailureHandler(nullptr);
    Service::Terminate();
}

void CrashlyticsController::HandleException(std::exception_ptr failure, std::string_view log)
{
    // The game's own log gets the failure at once, whether or not the reporter is ready.
    Log::Write(LogKind::Exception, (log.empty() ? "" : std::string(log) + ": ") + Describe(failure));
    if (_isReporting)
        Report(failure, std::string(log));
    else
        Keep(_delayedExceptions, {failure, std::string(log)});
}

void CrashlyticsController::Report(std::exception_ptr failure, const std::string& log)
{
    if (!log.empty())
        _reporter->LogLine(log);
    _reporter->ReportException(failure);
}

void CrashlyticsController::SetCustomKey(std::string_view key, std::string_view value)
{
    if (_isReporting)
        _reporter->SetCustomKey(std::string(key), std::string(value));
    else
        _delayedKeys.insert_or_assign(std::string(key), value);
}

void CrashlyticsController::HandleLog(std::string_view log)
{
    if (_isReporting)
        _reporter->LogLine(std::string(log));
    else
        Keep(_delayedLogs, std::string(log));
}

} // namespace Corvanne::Core

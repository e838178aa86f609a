/*
 * Declares the crash handler together with its three stores for the time before reporting starts:
 * one for keys, one for exceptions and one for log lines.
 */
#pragma once

#include "Core/Base/Analytics/ICrashHandler.hpp"
#include "Core/Base/Services/Service.hpp"

#include <deque>
#include <map>

namespace Corvanne::Core {

class FirebaseInitializer;
class UserInfo;
struct ICrashReporter;

// Reports failures outside. What comes before the reporter can be used waits for it.
class CrashlyticsController final : public Service, public ICrashHandler {
public:
    void HandleException(std::exception_ptr failure, std::string_view log) override;
    void SetCustomKey(std::string_view key, std::string_view value) override;
    void HandleLog(std::string_view log) override;

    std::string LogTag() const override { return "Crashlytics"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;
    void Terminate() override;

private:
    struct Delayed {
        std::exception_ptr failure;
        // A copy, since the view given to HandleException may not outlive the call.
        std::string log;
    };
    void Report(std::exception_ptr failure, const std::string& log);

    bool _isReporting = false;
    // Setting a key again replaces its value, so only the last one is handed over.
    std::map<std::string, std::string> _delayedKeys;
    std::deque<Delayed> _delayedExceptions; // the newest
    std::deque<std::string> _delayedLogs;

    Need<ICrashReporter> _reporter{this};
    // Its state is still checked at the start, as it may have ended without success.
    Ready<FirebaseInitializer> _firebase{this};
    Ready<UserInfo> _userInfo{this};
};

} // namespace Corvanne::Core

/*
 * Writes each setting and event to the sent log under one name, and can play a failed start.
 */
#include "Core/Outside/Facebook/LocalFacebook.hpp"

#include "Engine/SentLog.hpp"

namespace Corvanne::Core {

namespace {

constexpr char Facebook[] = "Facebook";

} // namespace

Task<> LocalFacebook::Initialize()
{
    // With "Facebook" in Failing the task still ends normally, but IsInitialized stays false, and
    // FacebookInstaller then leaves the SDK's own settings alone.
    _isInitialized = !_services->Failing.contains(Facebook);
    return FinishedTask();
}

void LocalFacebook::SetAutoLogAppEvents(bool isEnabled)
{
    SentLog::Write(Facebook, {{"auto_log_app_events", isEnabled}});
}

void LocalFacebook::SetAdvertiserIdCollection(bool isEnabled)
{
    SentLog::Write(Facebook, {{"advertiser_id_collection", isEnabled}});
}

void LocalFacebook::ActivateApp() { SentLog::Write(Facebook, {{"report", "activate_app"}}); }

void LocalFacebook::LogAppEvent(const std::string& name, const Utilities::NamedValues& params)
{
    SentLog::WriteEvent(Facebook, name, params);
}

} // namespace Corvanne::Core

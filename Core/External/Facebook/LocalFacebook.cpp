#include "Core/External/Facebook/LocalFacebook.hpp"

#include "Engine/SentLog.hpp"

namespace Corvanne::Core {

namespace {

constexpr char Name[] = "Facebook";

} // namespace

Task<> LocalFacebook::Initialize()
{
    _isInitialized = !_services->Failing.contains(Name);
    return FinishedTask();
}

void LocalFacebook::SetAutoLogAppEvents(bool isEnabled) { SentLog::Write(Name, {{"auto_log_app_events", isEnabled}}); }

void LocalFacebook::SetAdvertiserIdCollection(bool isEnabled)
{
    SentLog::Write(Name, {{"advertiser_id_collection", isEnabled}});
}

void LocalFacebook::ActivateApp() { SentLog::Write(Name, {{"report", "activate_app"}}); }

void LocalFacebook::LogAppEvent(const std::string& name, const Utilities::NamedValues& params)
{
    SentLog::WriteEvent(Name, name, params);
}

} // namespace Corvanne::Core

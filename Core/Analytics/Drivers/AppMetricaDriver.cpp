/*
 * Passes events and user properties to AppMetrica while the player's data consent is given.
 * Consent is asked at each call, and what comes without it is dropped, not kept for later.
 */
#include "Core/Analytics/Drivers/AppMetricaDriver.hpp"

#include "Core/App/Config/ConfigService.hpp"
#include "Core/App/ConsentFlow/DataConsent.hpp"
#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/App/Services/UserInfo.hpp"
#include "Core/External/AppMetrica/AppMetricaController.hpp"
#include "Core/External/AppMetrica/IAppMetrica.hpp"

namespace Corvanne::Core {

// The service has to know whose events come.
Task<> AppMetricaDriver::InternalLoad()
{
    SetUserProperties({});
    return FinishedTask();
}

void AppMetricaDriver::SendEvent(const std::string& name, const AnalyticsParams& params)
{
    if (DataConsent::IsGiven(*_profile))
        _appMetrica->ReportEvent(name, params.ToValues());
}

void AppMetricaDriver::SetUserProperties(const Utilities::NamedValues& properties)
{
    // The load comes through here too, so without consent the id goes out with a later call.
    if (DataConsent::IsGiven(*_profile))
        _appMetrica->ReportUserProfile(_userInfo->Id(), properties);
}

} // namespace Corvanne::Core

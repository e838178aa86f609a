/*
 * Passes events and player properties on to AppMetrica, asking for the player's consent at every
 * call. What comes without consent is dropped, not kept for later.
 */
#include "Core/Outside/AnalyticsDrivers/AppMetricaDriver.hpp"

#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/DataConsent.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Outside/AppMetrica/AppMetricaController.hpp"
#include "Core/Outside/AppMetrica/IAppMetrica.hpp"

namespace Corvanne::Core {

// The service has to know whose events come.
Task<> AppMetricaDriver::InternalLoad()
{
    // With no properties to tell, the call still passes on the player's id if consent is given.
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
    if (DataConsent::IsGiven(*_profile))
        _appMetrica->ReportUserProfile(_userInfo->Id(), properties);
}

} // namespace Corvanne::Core

/*
 * Sends analytics events to Facebook on platforms other than PlatformKind::Other, and only with
 * the player's consent.
 */
#include "Core/Outside/AnalyticsDrivers/FacebookDriver.hpp"

#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/DataConsent.hpp"
#include "Core/Outside/Consent/UserConsent.hpp"
#include "Core/Outside/Facebook/FacebookInstaller.hpp"
#include "Core/Outside/Facebook/IFacebook.hpp"
#include "Engine/Application.hpp"

namespace Corvanne::Core {

Task<> FacebookDriver::InternalLoad()
{
    // The method is no coroutine, so the exception leaves the call itself, not the task. On
    // PlatformKind::Other the test is skipped and loading succeeds.
    if (Application::Platform() != PlatformKind::Other && !_facebook->IsInitialized())
        throw std::runtime_error("Analytics - can't start because Facebook isn't available.");
    return FinishedTask();
}

void FacebookDriver::SendEvent(const std::string& name, const AnalyticsParams& params)
{
    if (Application::Platform() != PlatformKind::Other && DataConsent::IsGiven(*_profile))
        _facebook->LogAppEvent(name, params.ToValues());
}

} // namespace Corvanne::Core

/*
 * Logs events with Facebook when the player's data consent is given. On PlatformKind::Other the
 * load succeeds without the SDK and events go nowhere.
 */
#include "Core/Analytics/Drivers/FacebookDriver.hpp"

#include "Core/App/Config/ConfigService.hpp"
#include "Core/App/ConsentFlow/DataConsent.hpp"
#include "Core/App/ConsentFlow/UserConsent.hpp"
#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/External/Facebook/FacebookInstaller.hpp"
#include "Core/External/Facebook/IFacebook.hpp"
#include "Engine/Application.hpp"

namespace Corvanne::Core {

Task<> FacebookDriver::InternalLoad()
{
    // Nothing here waits for the SDK, so it has to be initialized before this driver loads.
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

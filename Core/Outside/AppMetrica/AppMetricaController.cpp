/*
 * Activates AppMetrica once the profile shows consent, by watching its Gdpr state. On
 * PlatformKind::Other it subscribes to nothing.
 */
#include "Core/Outside/AppMetrica/AppMetricaController.hpp"

#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/DataConsent.hpp"
#include "Core/Base/Services/BuildInfo.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Outside/AppMetrica/IAppMetrica.hpp"
#include "Core/Outside/Consent/UserConsent.hpp"
#include "Engine/Application.hpp"

namespace Corvanne::Core {

Task<> AppMetricaController::InitializeAsync(std::stop_token)
{
    if (Application::Platform() != PlatformKind::Other)
        AddDisposer(_profile->Gdpr.Subscribe([this](GdprState) {
            // Consent is tested first, so the flag is set only when activation really follows; if
            // consent is withdrawn and given again, Activate isn't called twice.
            if (DataConsent::IsGiven(*_profile) && !std::exchange(_isActivated, true))
                _appMetrica->Activate(_config->AppMetricaDriverData, BuildInfo::Type() == BuildType::Development);
        }));
    return FinishedTask();
}

} // namespace Corvanne::Core

#include "Core/External/AppMetrica/AppMetricaController.hpp"

#include "Core/App/Config/ConfigService.hpp"
#include "Core/App/ConsentFlow/DataConsent.hpp"
#include "Core/App/ConsentFlow/UserConsent.hpp"
#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/App/Services/UserInfo.hpp"
#include "Core/External/AppMetrica/IAppMetrica.hpp"
#include "Core/Info/BuildInfo.hpp"
#include "Core/Systems/Network/NetworkService.hpp"
#include "Engine/Application.hpp"

namespace Corvanne::Core {

Task<> AppMetricaController::InitializeAsync(std::stop_token)
{
    if (Application::Platform() != PlatformKind::Other)
        AddDisposer(_profile->Gdpr.Subscribe([this](GdprState) {
            if (DataConsent::IsGiven(*_profile) && !std::exchange(_isActivated, true))
                _appMetrica->Activate(_config->AppMetricaDriverData, BuildInfo::Type() == BuildType::Development);
        }));
    return FinishedTask();
}

} // namespace Corvanne::Core

/*
 * Starts the SDK within a time limit, then passes the player's consent on to it and to the
 * advertisements whenever Gdpr notifies.
 */
#include "Core/Outside/Facebook/FacebookInstaller.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/DataConsent.hpp"
#include "Core/Outside/Consent/UserConsent.hpp"
#include "Core/Outside/Facebook/AudienceNetwork.hpp"
#include "Core/Outside/Facebook/IFacebook.hpp"
#include "Engine/Application.hpp"
#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Core {

Task<> FacebookInstaller::InitializeAsync(std::stop_token token)
{
    if (Application::Platform() == PlatformKind::Other)
        co_return;
    if (!_facebook->IsInitialized())
        co_await EndsWithin(TimeLimit, _facebook->Initialize(), std::move(token));
    // The value handed over is ignored, since consent depends on more of the profile than this one
    // answer.
    AddDisposer(_profile->Gdpr.Subscribe([this](GdprState) { Follow(DataConsent::IsGiven(*_profile)); }));
}

void FacebookInstaller::Follow(bool isConsentGiven)
{
    // An SDK that gets ready after the time limit has its settings from the next notification on.
    if (_facebook->IsInitialized()) {
        _facebook->SetAutoLogAppEvents(isConsentGiven);
        _facebook->SetAdvertiserIdCollection(isConsentGiven);
        // Consent given, withdrawn and given again activates the app once.
        if (isConsentGiven && !std::exchange(_isActivated, true))
            _facebook->ActivateApp();
    }
    if (isConsentGiven)
        AudienceNetwork::SetDataProcessingOptions({});
    else
        AudienceNetwork::SetDataProcessingOptions({"LDU"}, 1, 1000);
}

} // namespace Corvanne::Core

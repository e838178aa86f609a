/*
 * Answers for the platform from the game's own settings and preferences: Initialize loads the
 * stored choices, ShowFirstLayer shows them in a panel and stores what comes back.
 */
#include "Core/Outside/Consent/LocalConsentPlatform.hpp"

#include "Core/Outside/Consent/ConsentLayerPanel.hpp"
#include "Core/Outside/OutsideServices.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Engine/Preferences.hpp"

namespace Corvanne::Core {

namespace {

// The platform remembers what the player chose.
std::string KeyOf(const std::string& service) { return "Consent." + service; }

} // namespace

Task<ConsentReadyStatus> LocalConsentPlatform::Initialize(std::string)
{
    // Without this a second call would list each service twice.
    _consents.clear();
    // A service without a stored choice counts as allowed only where consent isn't required.
    for (std::string id :
         {UsercentricsConsentConstants::FirebaseVendorId, UsercentricsConsentConstants::AdjustVendorId})
        _consents.push_back({id, Preferences::GetBool(KeyOf(id), !_services->ConsentRequired)});
    co_return {_consents, _services->ConsentRequired, _services->Country};
}

Task<ConsentUserResponse> LocalConsentPlatform::ShowFirstLayer()
{
    auto panel = co_await _panel->LoadPanel();
    auto response = co_await panel->ShowAndWaitForResult(_consents);
    // The next show starts from these answers.
    _consents = response.Consents;
    for (auto& consent : _consents)
        Preferences::SetBool(KeyOf(consent.TemplateId), consent.Status);
    co_return response;
}

} // namespace Corvanne::Core

/*
 * Asks for agreement unless the profile already holds it, stores the answer and then tells the
 * campaign SDK and analytics. Initialization doesn't finish before the player has answered.
 */
#include "Core/Outside/Consent/Gdpr.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/AppEvents.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Device/NativeService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/DataConsent.hpp"
#include "Core/Money/Campaigns/SdkReport.hpp"
#include "Core/Outside/Consent/GdprPanelBase.hpp"
#include "Core/Outside/Consent/StaticLogoHider.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/Localization/StringTableLocalizer.hpp"
#include "Core/Panels/SystemView/SystemView.hpp"

namespace Corvanne::Core {

// The background stays until everything that the player may be asked is answered; UserConsent takes it away.
Task<> Gdpr::InitializeAsync(std::stop_token token)
{
    // Any other state asks again, an earlier refusal included.
    if (_profile->Gdpr == GdprState::Applied)
        co_return;
    co_await Delay(_config->GdprDelay, token);
    _analytics->LogEvent(PrivacyPolicyShownEvent());
    co_await _systemView->ShowBackground();
    auto panel = co_await _panel->LoadPanel();
    auto answer = co_await panel->ShowAndWaitForResult();
    // Stored before the SDK is told, since DataConsent::IsGiven reads the profile and would
    // otherwise report the state from before the answer.
    _profile->Gdpr = answer;
    TellSdk([this] { Orbisk::OrbiskManager::TrackGdprAccessState(DataConsent::IsGiven(*_profile)); });
    _analytics->LogEvent(PrivacyPolicyEvent());
    co_await NextFrame(token);
}

} // namespace Corvanne::Core

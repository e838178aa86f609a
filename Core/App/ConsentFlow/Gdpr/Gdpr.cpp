/*
 * Asks for consent during the start and holds the start up until the player answers. The answer
 * goes to the profile first, then to the SDK and analytics. Any stored state but Applied brings
 * the question back at the next start.
 */
#include "Core/App/ConsentFlow/Gdpr/Gdpr.hpp"

#include "Core/Analytics/AnalyticsService.hpp"
#include "Core/Analytics/Events/AppEvents.hpp"
#include "Core/App/Config/CommonConfig.hpp"
#include "Core/App/ConsentFlow/Gdpr/Panels/GdprPanelBase.hpp"
#include "Core/App/Localization/StringTableLocalizer.hpp"
#include "Core/App/Native/NativeService.hpp"
#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/Monetization/Quellon/SdkReport.hpp"
#include "Core/UI/Panels/Loaders/IPanel.hpp"
#include "Core/UI/SystemView/StaticLogoHider.hpp"
#include "Core/UI/SystemView/SystemView.hpp"

namespace Corvanne::Core {

// The background stays until everything is answered that the player may be asked; UserConsent takes it away.
Task<> Gdpr::InitializeAsync(std::stop_token token)
{
    if (_profile->Gdpr == GdprState::Applied)
        co_return;
    // The token reaches only this delay and the last frame, not the wait for the answer.
    co_await Delay(_config->GdprDelay, token);
    // Logged before the panel is loaded, so it is there even if loading fails.
    _analytics->LogEvent(PrivacyPolicyShownEvent());
    co_await _systemView->ShowBackground();
    auto panel = co_await _panel->LoadPanel();
    auto answer = co_await panel->ShowAndWaitForResult();
    _profile->Gdpr = answer;
    // Captures a copy of the answer, so the call doesn't depend on this coroutine's frame.
    TellSdk([=] { Orbisk::OrbiskManager::TrackGdprAccessState(answer == GdprState::Applied); });
    _analytics->LogEvent(PrivacyPolicyEvent());
    co_await NextFrame(token);
}

} // namespace Corvanne::Core

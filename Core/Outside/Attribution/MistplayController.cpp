/*
 * Counts the seconds of active play of one campaign's players and sends an event for every 300 of
 * them. A player is known by a flag in the profile or, early on, by the installation link, which
 * sets that flag. From then on a timer runs with each frame. Without an event token for the
 * platform nothing is started at all.
 */
#include "Core/Outside/Attribution/MistplayController.hpp"

#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Outside/Attribution/AdjustController.hpp"
#include "Engine/Application.hpp"
#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Utilities/Random.hpp"
#include "Utilities/StringExtensions.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

namespace {

// The local time with all seven decimals, zeros too.
std::string TimeStamp()
{
    auto now = Utilities::DateTime(Time::UtcNow()).ToLocal();
    // The ticks beyond the whole second; 1234 of them become ".0001234".
    Utilities::TimeSpan fraction(now.Ticks() % Utilities::TimeSpan::TicksPerSecond);
    // The decimals go in after the 19 characters of date and time, before whatever text follows
    // the seconds. sizeof counts the closing zero as well, hence the 1 taken off.
    return (now - fraction).ToText().insert(sizeof "2026-01-02T03:04:05" - 1, fmt::format(".{:07}", fraction.Ticks()));
}

} // namespace

MistplayController::MistplayController() : _sessionId(Utilities::Random::NewId()) {}

Task<> MistplayController::InitializeAsync(std::stop_token)
{
    auto platform = Application::Platform();
    _eventToken = platform == PlatformKind::IPhone    ? _config->MistplayIOSToken
                  : platform == PlatformKind::Android ? _config->MistplayGPSToken
                                                      : "";
    if (_eventToken.empty())
        return FinishedTask();
    // A known player is counted at once. For others the link is watched only if the session number
    // is known and below 2.
    if (_profile->MistplayUser)
        StartMistplayUser();
    else if (auto session = _userInfo->Session(); session && *session < 2)
        AddDisposer(_adjust->Deeplink().Subscribe([this](auto& link) { OnDeeplink(link); }));
    return FinishedTask();
}

void MistplayController::OnDeeplink(const std::string& link)
{
    using namespace Utilities;
    // The flag is checked first, as a second matching link would add another timer and count each
    // frame twice.
    if (_profile->MistplayUser ||
        !StringExtensions::Contains(link, "mistplay_install", StringComparison::OrdinalIgnoreCase))
        return;
    _profile->MistplayUser = true;
    StartMistplayUser();
}

void MistplayController::StartMistplayUser()
{
    _activeSeconds = 0;
    AddDisposer(FrameLoop::Every(FramePhase::Update, [this] { UpdatePlaytimeTimer(); }));
}

void MistplayController::UpdatePlaytimeTimer()
{
    // After a last touch at second 100, frames count until just before 130. Then the sum stands
    // still, without being lost, until the next touch.
    if (EventSystem::PrimaryIsHeld())
        _lastTouch = Time::Now();
    else if (Time::Now() - _lastTouch >= InactivityDelay)
        return;
    _activeSeconds += Time::Delta();
    if (_activeSeconds < ActivitySecondsToSendEvent)
        return;
    _activeSeconds = 0;
    SendPlaytimeEvent();
}

void MistplayController::SendPlaytimeEvent() const
{
    _sdk->TrackEvent(_eventToken,
                     {{"TimeStamp", TimeStamp()}, {"Session", _sessionId}, {"EventVersion", EventVersion}});
}

} // namespace Corvanne::Core

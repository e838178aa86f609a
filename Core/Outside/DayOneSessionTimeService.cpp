/*
 * Counts the player's minutes frame by frame, stores each full one in the profile and reports it,
 * until the limit is reached.
 */
#include "Core/Outside/DayOneSessionTimeService.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/AppEvents.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

// The first start and the minutes so far are known only once the profile is loaded.
Task<> DayOneSessionTimeService::InitializeAsync(std::stop_token)
{
    auto life = Utilities::DateTime(Time::UtcNow()) - _profile->FirstOpen;
    int minutes = _profile->DayOneSessionPlayMinutes;
    // The age is checked only here, so a session begun in time goes on counting past it.
    if (minutes >= 0 && minutes < MinutesLimit && life.TotalHours() < LifeTimeLimitHours) {
        _playTime = static_cast<float>(minutes) * 60;
        AddDisposer(FrameLoop::Every(FramePhase::Update, [this] { CountFrame(); }));
        AddDisposer(_profile->DayOneSessionPlayMinutes.Subscribe([this](int counted) {
            if (counted >= MinutesLimit)
                Disposers().Clear();
        }));
    }
    return FinishedTask();
}

void DayOneSessionTimeService::CountFrame()
{
    _playTime += Time::Delta();
    int next = _profile->DayOneSessionPlayMinutes + 1;
    // With 3 minutes stored, counting resumes at 180 seconds and the fourth is stored once 240 are
    // passed. A very long frame still adds one minute; the next frames catch up.
    if (_playTime / 60 <= static_cast<float>(next))
        return;
    _profile->DayOneSessionPlayMinutes = next;
    _analytics->LogEvent(DayOneSessionTimeEvent(next));
}

} // namespace Corvanne::Core

/*
 * Adds up the time played on a level: each Tick counts the frame's time, but only while the timer
 * runs and no campaign is in progress.
 */
#include "Scripts/Session/LevelTimerController.hpp"

#include "Core/Monetization/Quellon/QuellonService.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Pimbrel {

void LevelTimerController::StartTimer()
{
    if (!_wasStarted)
        ContinueTimer();
}

void LevelTimerController::ResetTimer()
{
    TimeProgress = 0;
    _isRunning = false;
}

void LevelTimerController::Tick()
{
    if (_isRunning && !_quellon->AnyCampaignInProgress())
        TimeProgress = TimeProgress + static_cast<float>(Time::Delta());
}

} // namespace Corvanne::Pimbrel

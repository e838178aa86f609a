/*
 * Adds up frame time while the timer runs and the screen is free of campaigns; after the first
 * start, only ContinueTimer sets it running again.
 */
#include "Game/Session/LevelTimerController.hpp"

#include "Engine/Time.hpp"
#include "Game/Services/ScreenWatch.hpp"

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
    if (_isRunning && _screen->IsFree(OnScreen::Campaigns))
        TimeProgress = TimeProgress + static_cast<float>(Time::Delta());
}

} // namespace Corvanne::Pimbrel

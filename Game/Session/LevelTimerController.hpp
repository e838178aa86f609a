#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Observables/Property.hpp"

namespace Corvanne::Pimbrel {

class ScreenWatch;

// Counts the seconds of play on a level, from the first touch to the result, without the time that offers take.
class LevelTimerController final : public Object, public ITickable {
public:
    Property<float> TimeProgress;

    void StartTimer(); // only the first call does anything
    void ContinueTimer() { _isRunning = _wasStarted = true; }
    void StopTimer() { _isRunning = false; }
    void ResetTimer();
    void Tick() override;

private:
    bool _isRunning = false, _wasStarted = false;
    Need<ScreenWatch> _screen{this};
};

} // namespace Corvanne::Pimbrel

#pragma once

#include <chrono>
#include <cstdint>

namespace Corvanne {

// The one clock. The game reads the real one; tests and walkthroughs step it, so that a minute of play takes a moment
// and goes the same way every time. Seconds are doubles, steps of a frame are floats.
class Time {
public:
    using UtcClock = std::chrono::system_clock;

    static float Delta();         // the frame's step in game time
    static float UnscaledDelta(); // the frame's step, whatever the time scale
    static double Now();          // game time since the start
    static double UnscaledNow();
    static double SinceStart();       // real seconds since the process started; stands still only for a stepped clock
    static std::int64_t FrameCount(); // the first frame is 1
    static UtcClock::time_point UtcNow();

    static float Scale();
    static void SetScale(float scale); // 0 stands still

    // Called by the frame loop. No single step of game time is longer than MaximumStep.
    static void Advance(double seconds);
    // Then a frame waits for other threads, since its own length gives them no time.
    static void UseSteppedClock(UtcClock::time_point start = std::chrono::sys_days(std::chrono::year(2026) / 1 / 15) +
                                                             std::chrono::hours(12));
    static bool IsStepped();
    static void Reset();
    static constexpr double MaximumStep = 0.1;
};

} // namespace Corvanne

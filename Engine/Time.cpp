/*
 * Keeps the program's time in one shared state, which the frame loop moves on through Advance and
 * the other methods read or configure. Now and Delta follow the scale and the limited step, while
 * SinceStart and UtcNow take the real clocks or, once UseSteppedClock was called, the unlimited
 * sum of the steps.
 */
#include "Engine/Time.hpp"

#include <algorithm>
#include <optional>

namespace Corvanne {

namespace {

struct ClockState {
    float delta = 0, unscaledDelta = 0, scale = 1;
    double now = 0, unscaledNow = 0, stepped = 0;
    std::int64_t frame = 0;
    std::optional<Time::UtcClock::time_point> steppedStart;
} clockState;

const auto processStart = std::chrono::steady_clock::now();

} // namespace

float Time::Delta() { return clockState.delta; }
float Time::UnscaledDelta() { return clockState.unscaledDelta; }
double Time::Now() { return clockState.now; }
double Time::UnscaledNow() { return clockState.unscaledNow; }
std::int64_t Time::FrameCount() { return clockState.frame; }
float Time::Scale() { return clockState.scale; }
void Time::SetScale(float scale) { clockState.scale = std::max(scale, 0.f); }
// Forgets the stepped start as well, so SinceStart and UtcNow go back to the real clocks.
void Time::Reset() { clockState = {}; }
void Time::UseSteppedClock(UtcClock::time_point start) { clockState.steppedStart = start; }
bool Time::IsStepped() { return clockState.steppedStart.has_value(); }

double Time::SinceStart()
{
    if (clockState.steppedStart)
        return clockState.stepped;
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - processStart).count();
}

Time::UtcClock::time_point Time::UtcNow()
{
    if (!clockState.steppedStart)
        return UtcClock::now();
    return *clockState.steppedStart +
           std::chrono::duration_cast<UtcClock::duration>(std::chrono::duration<double>(clockState.stepped));
}

void Time::Advance(double seconds)
{
    // Added before the clamp: with a stepped clock Advance(3600) moves UtcNow by an hour, but
    // UnscaledNow by only 0.1 s.
    clockState.stepped += seconds;
    auto step = std::clamp(seconds, 0.0, MaximumStep);
    clockState.unscaledDelta = static_cast<float>(step);
    clockState.delta = static_cast<float>(step * clockState.scale);
    clockState.unscaledNow += step;
    clockState.now += step * clockState.scale;
    ++clockState.frame;
}

} // namespace Corvanne

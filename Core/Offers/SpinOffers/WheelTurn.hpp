#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Motion/Curve.hpp"
#include "Engine/Scene/Node.hpp"

#include <functional>
#include <stop_token>

namespace Corvanne::Core {

// Turns a wheel clockwise until it stands at an angle, after some full turns.
struct WheelTurn {
    float Angle = 0; // degrees, counter-clockwise like those of nodes
    float FullTurns = 1;
    float Seconds = 2;
    Curve Curve;
    int Sectors = 0;     // for the ticks
    float TickShift = 0; // degrees from a sector's edge to its tick
    std::function<void()> OnTick;

    // From one angle to the other: always at least the full turns.
    float Way(float from) const;
    Task<> Play(Node& wheel, std::stop_token token) const;
};

} // namespace Corvanne::Core

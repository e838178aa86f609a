#pragma once

#include <numbers>

namespace Corvanne {

// Scenes and nodes count angles in degrees, the functions of <cmath> in radians.
constexpr float Radians(float degrees) { return degrees * std::numbers::pi_v<float> / 180; }
constexpr float Degrees(float radians) { return radians * 180 / std::numbers::pi_v<float>; }

} // namespace Corvanne

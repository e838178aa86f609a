#pragma once

#include "Utilities/EnumTable.hpp"

namespace Corvanne {

// How a change gets from its start to its end. In and Out say at which end it is slow.
enum class Ease {
    Linear,
    Step,   // stays at the start until the end
    Smooth, // slow at both ends; in a curve it flows through the keys
    SineIn,
    SineOut,
    SineInOut,
    QuadIn,
    QuadOut,
    QuadInOut,
    CubicIn,
    CubicOut,
    CubicInOut,
    ExpoIn,
    ExpoOut,
    ExpoInOut,
    BackIn,
    BackOut,
    BackInOut, // beyond the mark and back
    ElasticIn,
    ElasticOut,
    ElasticInOut,
    BounceIn,
    BounceOut,
    BounceInOut,
};

constexpr Ease DefaultEase = Ease::QuadOut;

// The eased part for a passed part of the time, both from 0 to 1; Back and Elastic overshoot on the way.
float Evaluate(Ease ease, float part);

constexpr auto EnumTable(Ease) { return Utilities::OwnNames<Ease>(); }

} // namespace Corvanne

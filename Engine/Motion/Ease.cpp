/*
 * Works out eased values from the slow start of each family; the slow end and the form with both
 * are mirrored from it. Evaluate settles the ends and the three eases without a family first, then
 * finds family and form by counting from SineIn. The enum must therefore keep its groups of three,
 * in the order In, Out, InOut.
 */
#include "Engine/Motion/Ease.hpp"

#include <cmath>
#include <numbers>

namespace Corvanne {

namespace {

constexpr float pi = std::numbers::pi_v<float>;

float BounceOut(float t)
{
    // Four arcs of one parabola that meet at 1; the last three have their low points at 0.75,
    // 0.9375 and 0.984375.
    constexpr float width = 2.75f, height = 7.5625f;
    if (t < 1 / width)
        return height * t * t;
    if (t < 2 / width)
        return height * (t - 1.5f / width) * (t - 1.5f / width) + 0.75f;
    if (t < 2.5f / width)
        return height * (t - 2.25f / width) * (t - 2.25f / width) + 0.9375f;
    return height * (t - 2.625f / width) * (t - 2.625f / width) + 0.984375f;
}

// The slow start of each family; the other two forms are mirrored from it.
float EvaluateIn(Ease family, float t)
{
    switch (family) {
    case Ease::SineIn:
        return 1 - std::cos(t * pi / 2);
    case Ease::QuadIn:
        return t * t;
    case Ease::CubicIn:
        return t * t * t;
    case Ease::ExpoIn:
        // Is about 0.001 at 0, not 0; Evaluate has returned the exact ends before it comes here.
        return std::pow(2.f, 10 * (t - 1));
    case Ease::BackIn:
        // Goes below 0 first: about -0.09 at t = 0.5.
        return t * t * (2.70158f * t - 1.70158f);
    case Ease::ElasticIn:
        return -std::pow(2.f, 10 * (t - 1)) * std::sin((t - 1.075f) * 2 * pi / 0.3f);
    case Ease::BounceIn:
        return 1 - BounceOut(1 - t);
    default:
        return t;
    }
}

} // namespace

float Evaluate(Ease ease, float part)
{
    if (part <= 0)
        return 0;
    if (part >= 1)
        return 1;
    switch (ease) {
    case Ease::Linear:
        return part;
    case Ease::Step:
        return 0;
    case Ease::Smooth:
        return part * part * (3 - 2 * part);
    default:
        break;
    }
    // QuadInOut lies 5 after SineIn: 5 % 3 = 2 is the form with both ends slow, and two steps back
    // stands QuadIn.
    auto place = static_cast<int>(ease) - static_cast<int>(Ease::SineIn);
    auto family = static_cast<Ease>(static_cast<int>(ease) - place % 3);
    switch (place % 3) {
    case 0:
        return EvaluateIn(family, part);
    case 1:
        return 1 - EvaluateIn(family, 1 - part);
    default:
        // For QuadInOut at 0.75 the second half gives 1 - 0.5 * 0.5 / 2 = 0.875.
        return part < 0.5f ? EvaluateIn(family, 2 * part) / 2 : 1 - EvaluateIn(family, 2 - 2 * part) / 2;
    }
}

} // namespace Corvanne

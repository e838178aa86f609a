#pragma once

#include "Engine/Math/Vector.hpp"

#include <cstdint>

namespace Corvanne::LevelEditor {

// The colours by which the boxes of a grid are told apart.
enum class ColorType : std::int16_t {
    None,
    Maroon,
    Orange,
    Yellow,
    Green,
    Cyan,
    Blue,
    Purple,
    Pink,
    White,
    LightGreen,
    CadetBlue,
    RoyalBlue,
    Plum,
    Bisque,
    Moccasin,
    Linen,
    Lavender,
    Honeydew,
    Azure,
    Peru,
};
constexpr int BoxColorCount = static_cast<int>(ColorType::Peru);

class ColorExtension {
public:
    static Color ToColor(ColorType color);
};

} // namespace Corvanne::LevelEditor

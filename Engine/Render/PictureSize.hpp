#pragma once

#include "Engine/Math/Vector.hpp"

#include <string_view>

namespace Corvanne::PictureSize {

// The size of a picture that is no drawing, from the first bytes of its file: nothing is decoded for it. Throws if it
// is none of the known formats, or larger than any screen: a file of some kB can hold a picture that takes all memory.
Vector2 Of(std::string_view bytes);

} // namespace Corvanne::PictureSize

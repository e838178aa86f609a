#pragma once

#include "Engine/Render/DrawList.hpp"
#include "Engine/Text/Font.hpp"

namespace Corvanne {

// Pictures of glyphs, made once for each size in pixels at which they are shown.
class GlyphCache {
public:
    struct Entry {
        TexturePart part; // empty for a space
        float left = 0;   // from the pen to the picture's left edge, in pixels
        float ascent = 0; // from the baseline up to its top
    };
    static const Entry& Find(Font& font, char32_t character, int pixelSize, bool bold, bool italic);
};

} // namespace Corvanne

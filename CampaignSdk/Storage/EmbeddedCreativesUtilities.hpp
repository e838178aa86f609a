#pragma once

#include <string>

namespace Corvanne::Orbisk {

// How the names of creatives lead from their address to the copy that came with the game.
class EmbeddedCreativesUtilities {
public:
    // "https://example.com/promo_7.png" is "promo", for the makers number their versions. Names with more than one part
    // after the first stay whole.
    static std::string GetStreamingAssetNameWithoutExtension(const std::string& url);
};

} // namespace Corvanne::Orbisk

#pragma once

#include <string>
#include <string_view>

namespace Corvanne::Utilities {

class UrlTools {
public:
    // The part after "://" of a link whose scheme is the game's own. False for web links and for what isn't a link.
    static bool TryGetDeepLink(std::string_view url, std::string& deepLink);
};

} // namespace Corvanne::Utilities

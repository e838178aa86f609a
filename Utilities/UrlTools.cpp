/*
 * Takes the part after "://" from a link with any well-formed scheme but http and https, whatever
 * the case of its letters. On failure deepLink is left empty.
 */
#include "Utilities/UrlTools.hpp"

#include <algorithm>
#include <cctype>

namespace Corvanne::Utilities {

bool UrlTools::TryGetDeepLink(std::string_view url, std::string& deepLink)
{
    deepLink.clear();
    constexpr std::string_view mark = "://";
    auto end = url.find(mark);
    if (end == url.npos || end == 0 || !std::isalpha(static_cast<unsigned char>(url[0])))
        return false;
    std::string scheme;
    for (unsigned char c : url.substr(0, end)) {
        if (!std::isalnum(c) && c != '+' && c != '-' && c != '.')
            return false;
        scheme += static_cast<char>(std::tolower(c));
    }
    if (scheme == "http" || scheme == "https")
        return false;
    auto rest = url.substr(end + mark.size());
    deepLink = rest.substr(0, rest.find(mark));
    return true;
}

} // namespace Corvanne::Utilities

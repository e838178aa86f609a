/*
 * Cuts an address down to the name by which its embedded copy is looked up, without folder,
 * extension and version.
 */
#include "CampaignSdk/Storage/EmbeddedCreativesUtilities.hpp"

#include <algorithm>
#include <cctype>
#include <filesystem>

namespace Corvanne::Orbisk {

std::string EmbeddedCreativesUtilities::GetStreamingAssetNameWithoutExtension(const std::string& url)
{
    auto name = std::filesystem::path(url.substr(url.rfind('/') + 1)).stem().string();
    auto line = name.find('_');
    if (line == std::string::npos)
        return name;
    auto first = name.substr(0, line), version = name.substr(line + 1);
    auto isLetter = [](unsigned char c) { return std::isalnum(c) != 0; };
    // "wheel-offer_v2.json" gives "wheel-offer". In "big_sale_3.png" the rest, "sale_3", holds
    // another underscore, so the name stays "big_sale_3".
    bool isVersioned = !first.empty() && !version.empty() && std::ranges::all_of(version, isLetter) &&
                       std::ranges::all_of(first, [&](char c) { return isLetter(c) || c == '-'; });
    return isVersioned ? first : name;
}

} // namespace Corvanne::Orbisk

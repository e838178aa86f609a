/*
 * Passes requests for published content on to whatever Api returns, giving it the full name of the
 * call. It keeps no state and changes no result. The lookups of a single item answer with an
 * optional, so callers must be ready for an empty one.
 */
#pragma once

#include "CampaignSdk/OrbiskManager.hpp"

namespace Corvanne::Orbisk {

// What the makers publish beside campaigns, by group and key.
class OrbiskManager::Content {
public:
    static std::vector<ContentItem> GetContentList(const std::string& group, const std::string& key,
                                                   const std::vector<std::string>& tags = {})
    {
        return Api("Content.GetContentList").GetContentList(group, key, tags);
    }
    static std::optional<ContentItem> GetEarliestContent(const std::string& group, const std::string& key)
    {
        return Api("Content.GetEarliestContent").GetEarliestContent(group, key);
    }
    static std::optional<ContentItem> GetLatestContent(const std::string& group, const std::string& key)
    {
        return Api("Content.GetLatestContent").GetLatestContent(group, key);
    }
};

} // namespace Corvanne::Orbisk

#pragma once

#include "CampaignSdk/Storage/CacheContent.hpp"
#include "CampaignSdk/Types/ContentHandle.hpp"

#include <string>

namespace Corvanne::Orbisk {

// The copies of creatives that came with the game. T is a Sprite or an AssetBundle.
template <class T>
class LocalStorage {
public:
    ContentHandle<T> GetFromStreamingAssets(const std::string& url);
    // In Assets/; empty if there is none. The first file whose name begins like the address's counts.
    static std::string GetFilePathInStreamingAssets(const std::string& url);

private:
    CacheContent<T> _cache; // by path
};

} // namespace Corvanne::Orbisk

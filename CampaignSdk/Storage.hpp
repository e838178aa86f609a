#pragma once

#include "CampaignSdk/Creatives/AssetBundle.hpp"
#include "CampaignSdk/OrbiskManager.hpp"
#include "CampaignSdk/Types/ContentHandle.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Render/Sprite.hpp"

namespace Corvanne::Orbisk {

// The pictures and bundles of campaigns, by their address. What was loaded once is kept on the disk, and what can't be
// had is replaced by the copy that came with the game, in Assets/StreamingAssets/Orbisk. An address that is only a
// file's name means that copy. Usable once the SDK has started.
class OrbiskManager::Storage {
public:
    // The time-out counts seconds of the game; with 0 it is ten minutes. A cancelled token throws.
    static Task<ContentHandle<Sprite>> LoadImage(std::string url, double timeout = 0, std::stop_token token = {});
    // The same, but a cancelled token gives Canceled.
    static Task<ContentHandle<AssetBundle>> LoadBundle(std::string url, double timeout = 0, std::stop_token token = {});
    // Only the copy that came with the game.
    static ContentHandle<Sprite> LoadImageFromStreamingAssets(const std::string& url);

    static bool HasDefaultCreative(const std::string& url);
    static bool HasDefaultBundle(const std::string& url);
    // Whether it needs no download.
    static bool ImageIsCached(const std::string& url);
    static bool BundleIsCached(const std::string& url);

private:
    friend class OrbiskManager;
    static void Setup(const std::filesystem::path& storagePath);
};

} // namespace Corvanne::Orbisk

/*
 * Finds the embedded copy for an address by the beginning of its file name, decodes it and shares
 * it through the cache under its path, so that addresses which lead to the same file get the same
 * content. Failures are given as codes and not cached.
 */
#include "CampaignSdk/Storage/LocalStorage.hpp"

#include "CampaignSdk/Creatives/AssetBundle.hpp"
#include "CampaignSdk/Storage/EmbeddedCreativesUtilities.hpp"
#include "CampaignSdk/Utils/OrbiskLogger.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Engine/Render/Sprite.hpp"

namespace Corvanne::Orbisk {

template <class T>
std::string LocalStorage<T>::GetFilePathInStreamingAssets(const std::string& url)
{
    auto name = EmbeddedCreativesUtilities::GetStreamingAssetNameWithoutExtension(url);
    // Every path begins with an empty name, so without this check such an address would get the
    // first file.
    if (!name.empty())
        for (auto& path : Assets::List("StreamingAssets/Orbisk"))
            if (path.substr(path.rfind('/') + 1).starts_with(name))
                return path;
    return {};
}

template <class T>
ContentHandle<T> LocalStorage<T>::GetFromStreamingAssets(const std::string& url)
{
    auto path = GetFilePathInStreamingAssets(url);
    if (path.empty())
        return {StorageResultCode::NoDefaultAsset};
    if (auto content = _cache.Take(path))
        return {StorageResultCode::Success, content};
    try {
        auto content = std::make_shared<const T>(T::FromBytes(Assets::Text(path), path));
        _cache.Store(path, content);
        // Taking it at once drops the cache's own hold: the content then lives as long as its
        // users.
        return {StorageResultCode::Success, _cache.Take(path)};
    } catch (const std::exception& problem) {
        OrbiskLogger::Get(LoggingScope::Storage).LogError(problem.what());
        return {StorageResultCode::InvalidAssetError};
    }
}

template class LocalStorage<Sprite>;
template class LocalStorage<AssetBundle>;

} // namespace Corvanne::Orbisk

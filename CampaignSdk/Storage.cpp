/*
 * Routes loads by address: a bare name with an embedded copy goes straight to a LocalStorage,
 * other addresses go to a RemoteStorage, and a failure there is answered with what the embedded
 * copy gives. The storages are shared by all callers. Setup has to run before an address that
 * isn't embedded is asked for, since Ready throws without it; the local storages need no setup.
 */
#include "CampaignSdk/Storage.hpp"

#include "CampaignSdk/Storage/LocalStorage.hpp"
#include "CampaignSdk/Storage/RemoteStorage.hpp"
#include "CampaignSdk/Types/OrbiskException.hpp"
#include "Engine/Application.hpp"

namespace Corvanne::Orbisk {

namespace fs = std::filesystem;

namespace {

// They outlive the SDK's shut-down, since what they gave may still be seen.
std::shared_ptr<RemoteStorage<Sprite>> remoteTextures;
std::shared_ptr<RemoteStorage<AssetBundle>> remoteBundles;
LocalStorage<Sprite> localTextures;
LocalStorage<AssetBundle> localBundles;

template <class T>
RemoteStorage<T>& Ready(const std::shared_ptr<RemoteStorage<T>>& storage)
{
    if (!storage)
        throw OrbiskNotInitializedException("Storage");
    return *storage;
}

// An address without a folder or a server, such as "wheel-offer.json", means the copy that came with the game.
template <class T>
bool IsEmbedded(const std::string& url)
{
    // A bare name without a copy isn't embedded and goes on to the remote storage like other
    // addresses.
    return !url.contains('/') && !LocalStorage<T>::GetFilePathInStreamingAssets(url).empty();
}

template <class T>
ContentHandle<T> OrDefault(ContentHandle<T> handle, LocalStorage<T>& defaults, const std::string& url)
{
    // Relies on the order of StorageResultCode: Canceled and the codes before it keep the handle,
    // those after it count as failures. If there is no copy either, the caller gets NoDefaultAsset
    // in place of the first error.
    return handle.Code > StorageResultCode::Canceled ? defaults.GetFromStreamingAssets(url) : handle;
}

// Earlier versions kept their downloads under another name.
void MigrateFromQuellon(const fs::path& storagePath)
{
    std::error_code ignored;
    auto legacy = Application::DataFolder() / "com.corvanne.quellon";
    if (!fs::exists(storagePath, ignored) && fs::is_directory(legacy, ignored))
        fs::rename(legacy, storagePath, ignored);
}

} // namespace

void OrbiskManager::Storage::Setup(const fs::path& storagePath)
{
    // Moved before the storages are made, as their constructors already clean the folders below
    // this path.
    MigrateFromQuellon(storagePath);
    remoteTextures = std::make_shared<RemoteStorage<Sprite>>(storagePath / "textures");
    remoteBundles = std::make_shared<RemoteStorage<AssetBundle>>(storagePath / "bundles");
}

Task<ContentHandle<Sprite>> OrbiskManager::Storage::LoadImage(std::string url, double timeout, std::stop_token token)
{
    if (IsEmbedded<Sprite>(url))
        co_return localTextures.GetFromStreamingAssets(url);
    auto handle = co_await Ready(remoteTextures).Load(url, timeout, token);
    // Load reports a cancelled wait as a code, which becomes an exception here. A picture that
    // arrived although the token was stopped is dropped too.
    if (token.stop_requested())
        throw OperationCancelled();
    co_return OrDefault(std::move(handle), localTextures, url);
}

Task<ContentHandle<AssetBundle>> OrbiskManager::Storage::LoadBundle(std::string url, double timeout,
                                                                    std::stop_token token)
{
    if (IsEmbedded<AssetBundle>(url))
        co_return localBundles.GetFromStreamingAssets(url);
    auto handle = co_await Ready(remoteBundles).Load(url, timeout, token);
    // A Canceled handle passes through OrDefault unchanged, so no embedded copy is loaded for a
    // caller who gave up.
    co_return OrDefault(std::move(handle), localBundles, url);
}

ContentHandle<Sprite> OrbiskManager::Storage::LoadImageFromStreamingAssets(const std::string& url)
{
    return localTextures.GetFromStreamingAssets(url);
}

bool OrbiskManager::Storage::HasDefaultCreative(const std::string& url)
{
    return !LocalStorage<Sprite>::GetFilePathInStreamingAssets(url).empty();
}
bool OrbiskManager::Storage::HasDefaultBundle(const std::string& url)
{
    return !LocalStorage<AssetBundle>::GetFilePathInStreamingAssets(url).empty();
}
bool OrbiskManager::Storage::ImageIsCached(const std::string& url)
{
    return IsEmbedded<Sprite>(url) || Ready(remoteTextures).IsCached(url);
}
bool OrbiskManager::Storage::BundleIsCached(const std::string& url)
{
    return IsEmbedded<AssetBundle>(url) || Ready(remoteBundles).IsCached(url);
}

} // namespace Corvanne::Orbisk

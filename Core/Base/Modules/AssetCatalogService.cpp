/*
 * Answers whether assets are at hand and decides how long loaded ones are kept. A download is only
 * a check for existence, and the network merely decides which error a missing asset gives. Handles
 * in the module cache go at the unloading event, the others stay until FullCleanup.
 */
#include "Core/Base/Modules/AssetCatalogService.hpp"

#include "Core/Base/Device/NetworkService.hpp"

namespace Corvanne::Core {

void AssetCatalogService::Construct()
{
    _moduleUnloaded = _moduleHistory->OnModuleUnloaded().Subscribe([this](Container&) { _moduleCache.clear(); });
}

bool AssetCatalogService::IsCachedLocally(const std::string& key) const
{
    return Assets::Exists(Utilities::CreateAssetReference(key).RuntimeKey());
}

DownloadResult AssetCatalogService::TryDownload(const std::string& key, const Progress& progress)
{
    bool isThere = IsCachedLocally(key);
    if (progress)
        progress(isThere ? 1 : 0);
    if (isThere)
        return DownloadResult::Success;
    // Offline, a missing asset counts as a network error and isn't logged.
    if (!_networkService->IsNetworkReachable())
        return DownloadResult::NoInternetError;
    LogError("Failed to download addressable: there is no asset " + key);
    return DownloadResult::UnknownError;
}

DownloadResult AssetCatalogService::TryDownload(const std::vector<std::string>& keys, const Progress& progress)
{
    auto result = DownloadResult::Success;
    for (auto& key : keys) {
        auto one = TryDownload(key, [&](float value) {
            if (progress)
                progress(value / static_cast<float>(keys.size()));
        });
        // Later keys are still tried after a failure, but only the first failure counts; an empty
        // list is a success.
        if (result == DownloadResult::Success)
            result = one;
    }
    return result;
}

Task<bool> AssetCatalogService::TryGetUpdatesAsync() const
{
    return FinishedTask(_networkService->IsNetworkReachable());
}

void AssetCatalogService::FullCleanup()
{
    _moduleCache.clear();
    _otherCache.clear();
}

void AssetCatalogService::Terminate()
{
    _moduleUnloaded.Dispose();
    FullCleanup();
    Service::Terminate();
}

} // namespace Corvanne::Core

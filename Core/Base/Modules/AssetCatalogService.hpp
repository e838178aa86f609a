#pragma once

#include "Core/Base/Modules/IModuleHistory.hpp"
#include "Core/Base/Services/Service.hpp"
#include "Engine/Assets/AssetHandle.hpp"
#include "SceneUtilities/AssetReference.hpp"

#include <any>
#include <map>

namespace Corvanne::Core {

class NetworkService;

// How long a loaded asset is kept.
enum class HandleBehavior { ClearOnQuit, ClearOnModuleChange };
enum class DownloadResult { Success, NoInternetError, UnknownError };

// Loads assets for screens that don't want to keep them themselves: they stay until the module or the game ends. All
// assets lie on this machine, so that nothing is ever downloaded and every load ends within its call.
class AssetCatalogService final : public Service {
public:
    using Progress = std::function<void(float)>; // from 0 to 1

    void Construct() override;

    // Null for an asset that is of another type. Throws what loading it threw.
    template <class T>
    Task<const T*> LoadAsync(Utilities::AssetReference reference,
                             HandleBehavior handleBehavior = HandleBehavior::ClearOnModuleChange,
                             Progress progress = nullptr)
    {
        using Handle = AssetHandle<T>;
        auto key = reference.RuntimeKey();
        auto known = _moduleCache.find(key);
        if (known == _moduleCache.end()) {
            auto handle = Handle::Load(key);
            handle.Result();
            auto& cache = handleBehavior == HandleBehavior::ClearOnModuleChange ? _moduleCache : _otherCache;
            known = cache.try_emplace(key, std::move(handle)).first;
        }
        if (progress)
            progress(1);
        auto handle = std::any_cast<Handle>(&known->second);
        co_return handle ? handle->Get() : nullptr;
    }
    // Lets an asset of the present module go before its end.
    void TryUnload(const Utilities::AssetReference& reference) { _moduleCache.erase(reference.RuntimeKey()); }

    // Makes sure that an asset is at hand.
    DownloadResult TryDownload(const std::string& key, const Progress& progress = nullptr);
    // The first result that isn't a success.
    DownloadResult TryDownload(const std::vector<std::string>& keys, const Progress& progress = nullptr);
    bool IsCachedLocally(const std::string& key) const;
    // Whether the list of assets is up to date; without a network nobody knows.
    Task<bool> TryGetUpdatesAsync() const;
    void FullCleanup();

protected:
    void Terminate() override;

private:
    Ready<NetworkService> _networkService{this};
    Subscription _moduleUnloaded;
    std::map<std::string, std::any> _otherCache, _moduleCache;
    Need<IModuleHistory> _moduleHistory{this};
};

} // namespace Corvanne::Core

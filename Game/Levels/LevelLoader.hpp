#pragma once

#include "Core/Base/Profile/LevelsInfo.hpp"
#include "Engine/Flows/Task.hpp"
#include "Game/Levels/Manifest.hpp"
#include "Game/Levels/Retrier.hpp"
#include "Rules/Levels/LevelData.hpp"

#include <filesystem>
#include <functional>
#include <optional>
#include <stop_token>
#include <string>
#include <utility>
#include <vector>

namespace Corvanne::Pimbrel {

using LevelNumbers = std::optional<std::vector<int>>;

// Reads the levels of one pack. Each is built into the game; where the pack's address publishes a newer copy, that one
// is downloaded in the background, a few levels ahead of the player, and read from then on.
//
// Nothing from outside can break a pack: a copy counts only if its text has the hash that the manifest names, and a
// file that can't be read is dropped in favour of the built-in level.
class LevelLoader final : public Object {
public:
    // Also learns the number of levels. The record must outlive the loader's work, which ends with Dispose.
    LevelLoader(std::string tag, Core::LevelsInfo& info, std::string levelsLink, int cacheLevelsCount);

    // Reads the built-in manifest and notes its length in the record.
    static Manifest LoadLocalManifestAndUpdateLevelsCount(const std::string& tag, Core::LevelsInfo& info);
    static std::filesystem::path CacheFolder();
    // A level of any version as the present one writes it, whether or not it can be played.
    static Gameplay::LevelData ParseLevel(const std::string& text, const std::string& source);
    // An address with {0} for the pack's tag and {1} for the file's name.
    static std::string Address(const std::string& levelsLink, const std::string& tag, const std::string& file);

    // Level n, from 1, and the hash of the copy that was read.
    std::pair<Gameplay::LevelData, std::string> GetLevel(int n);
    bool IsSafeToUseRemoteManifest(int n) const;

    // Downloads the manifest and the given levels, or the next ones. A new call ends the previous download.
    void StartBackgroundCaching(LevelNumbers levelsToCache);
    Task<> StartBackgroundCachingWithExternalControlAsync(LevelNumbers levelsToCache, std::stop_token token);
    std::vector<int> TrimLevelsForCacheOrGetByDefault(const LevelNumbers& levels) const;
    void Dispose() { _cancellation.request_stop(); }

private:
    // The hash of a published copy that differs from the built-in level.
    std::optional<std::string> NewerHash(int n) const;
    std::optional<Gameplay::LevelData> TryReadCachedLevel(int n, const std::string& hash) const;
    void TryReadCachedManifest();
    Task<> CacheManifestAndLevelsAsync(std::vector<int> levels, std::stop_token token);
    Task<> LoadAndCacheRemoteManifestAsync(std::stop_token token);
    Task<> LoadAndCacheRemoteLevelAsync(int n, std::stop_token token);
    // Asks for a file until it comes and `take` accepts it without throwing.
    Task<> DownloadAsync(std::string file, std::stop_token token, std::function<void(const std::string&)> take);

    const std::string _tag;
    Core::LevelsInfo& _info;
    const std::string _levelsLink;
    const int _cacheLevelsCount;
    const bool _remoteManifestExists; // the address can be one
    std::filesystem::path _cachedManifest;
    Manifest _localManifest;
    std::optional<Manifest> _remoteManifest;
    Retrier _retrier;
    std::stop_source _cancellation;
};

} // namespace Corvanne::Pimbrel

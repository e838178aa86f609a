#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Container/Roles.hpp"
#include "Game/Levels/LevelLoader.hpp"

#include <map>
#include <memory>

namespace Corvanne::Core {
class CommonConfig;
class CommonProfile;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

// Owns the loaders of the level packs: the current one, from which every level is read, and others that download packs
// which the player is about to reach.
class LevelProvider final : public Object, public ITickable, public IDisposable {
public:
    // Turns to a pack. Nothing is replaced while the tag stays the same, unless forced.
    void RecreateLoader(const std::string& tag, LevelNumbers levelsToCache, bool startCaching, bool force);
    // The same pack anew, as after a change of the configuration.
    void TryRecreateLoader();
    void SetTagAndStartBackgroundCaching(const std::string& tag, LevelNumbers levelsToCache)
    {
        RecreateLoader(tag, std::move(levelsToCache), true, false);
    }
    // Starts downloads of other packs.
    void PreparePacks(const std::vector<std::string>& tags);
    void TryCancelPrepareLoader(const std::string& tag);

    std::pair<Gameplay::LevelData, std::string> GetLevel(int n);
    int GetLevelsCount(const std::string& tag) const;
    Core::LevelsInfo& GetOrCreateLevelsInfo(const std::string& tag);
    void UpdateLevelsCountFromLocalManifest(const std::string& tag);

    // Download the whole pack, or its next level, and come back when it is there.
    Task<> LoadAllLevelsAsync(std::stop_token token);
    Task<> LoadCurrentLevelAsync(std::stop_token token);

    void Tick() override; // notices a new address or pack size
    void Dispose() override;

private:
    std::shared_ptr<LevelLoader> MakeLoader(const std::string& tag, int cacheLevelsCount);
    Task<> LoadAsync(int cacheLevelsCount, LevelNumbers levels, std::stop_token token);
    void DropLoaders(const std::string& tag);

    Need<Core::CommonConfig> _config{this};
    Need<Core::CommonProfile> _profile{this};
    std::shared_ptr<LevelLoader> _current;
    std::map<std::string, std::shared_ptr<LevelLoader>> _preparing;
    std::string _tag;
    LevelNumbers _levelsToCache;
    bool _startCaching = false;
    bool _needsRecreation = false;
    std::pair<std::string, int> _seenConfig; // address and pack size
};

} // namespace Corvanne::Pimbrel

/*
 * Keeps one current loader for GetLevel and a map of further loaders that only download ahead.
 * RecreateLoader chooses the pack and remembers its arguments, so that Tick can repeat the call
 * when the address or pack size differs from what the loader was made with. The level counts live
 * in the profile, where each new loader writes them. A pack has to be chosen before GetLevel,
 * which throws otherwise.
 */
#include "Game/Levels/LevelProvider.hpp"

#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"

#include <limits>
#include <numeric>

namespace Corvanne::Pimbrel {

std::shared_ptr<LevelLoader> LevelProvider::MakeLoader(const std::string& tag, int cacheLevelsCount)
{
    return std::make_shared<LevelLoader>(tag, GetOrCreateLevelsInfo(tag), _config->LevelsLink, cacheLevelsCount);
}

void LevelProvider::DropLoaders(const std::string& tag)
{
    // Only the prepared loader of this tag goes, but the current one goes whatever its tag is.
    TryCancelPrepareLoader(tag);
    if (_current)
        std::exchange(_current, nullptr)->Dispose();
}

void LevelProvider::RecreateLoader(const std::string& tag, LevelNumbers levelsToCache, bool startCaching, bool force)
{
    if (_current && (tag != _tag || force || _needsRecreation))
        DropLoaders(tag);
    _tag = tag;
    _levelsToCache = levelsToCache;
    _startCaching = startCaching;
    _needsRecreation = false;
    if (!_current) {
        // Noted together with the new loader, so Tick sees no difference until the configuration
        // changes again.
        _seenConfig = {_config->LevelsLink, _config->LevelsPackSize};
        _current = MakeLoader(tag, _config->LevelsPackSize);
    }
    if (startCaching)
        _current->StartBackgroundCaching(std::move(levelsToCache));
}

void LevelProvider::TryRecreateLoader()
{
    // The tag is copied because RecreateLoader takes a reference and assigns to _tag. Force is
    // needed, as the same tag alone would keep the old loader.
    if (_current)
        RecreateLoader(std::string(_tag), _levelsToCache, _startCaching, true);
}

void LevelProvider::Tick()
{
    if (_current && (_seenConfig.first != _config->LevelsLink || _seenConfig.second != _config->LevelsPackSize))
        TryRecreateLoader();
}

void LevelProvider::PreparePacks(const std::vector<std::string>& tags)
{
    // No list is passed, so each loader picks the levels that follow the passed ones. Packs
    // already in the map keep their running download.
    for (auto& tag : tags)
        if (!_preparing.contains(tag))
            (_preparing[tag] = MakeLoader(tag, _config->LevelsPackSize))->StartBackgroundCaching({});
}

void LevelProvider::TryCancelPrepareLoader(const std::string& tag)
{
    // For an unknown tag the extracted node is empty and nothing happens.
    if (auto found = _preparing.extract(tag))
        found.mapped()->Dispose();
}

std::pair<Gameplay::LevelData, std::string> LevelProvider::GetLevel(int n)
{
    if (!_current)
        throw std::logic_error("No level pack was chosen before level " + std::to_string(n) + " was asked for");
    return _current->GetLevel(n);
}

int LevelProvider::GetLevelsCount(const std::string& tag) const
{
    auto& infos = _profile->LevelsInfo;
    // Without records the iterator is only a default one that must not be compared, so the next
    // line tests infos first.
    auto found = infos ? infos->find(tag) : decltype(infos->find(tag))();
    return infos && found != infos->end() ? found->second.LevelsCount : 0;
}

Core::LevelsInfo& LevelProvider::GetOrCreateLevelsInfo(const std::string& tag)
{
    if (!_profile->LevelsInfo)
        _profile->LevelsInfo.emplace();
    return (*_profile->LevelsInfo)[tag];
}

void LevelProvider::UpdateLevelsCountFromLocalManifest(const std::string& tag)
{
    LevelLoader::LoadLocalManifestAndUpdateLevelsCount(tag, GetOrCreateLevelsInfo(tag));
}

Task<> LevelProvider::LoadAllLevelsAsync(std::stop_token token)
{
    // A pack of 4 levels gives 1, 2, 3, 4, and the huge limit keeps the loader from trimming the
    // list.
    std::vector<int> all(static_cast<std::size_t>(GetLevelsCount(_tag)));
    std::iota(all.begin(), all.end(), 1);
    return LoadAsync(std::numeric_limits<int>::max(), std::move(all), std::move(token));
}

// A limit of 1 without a list means the first level after the passed ones.
Task<> LevelProvider::LoadCurrentLevelAsync(std::stop_token token) { return LoadAsync(1, {}, std::move(token)); }

Task<> LevelProvider::LoadAsync(int cacheLevelsCount, LevelNumbers levels, std::stop_token token)
{
    DropLoaders(_tag);
    _current = MakeLoader(_tag, cacheLevelsCount);
    // This loader has its own limit instead of the configured pack size, so the next
    // RecreateLoader must replace it even for the same tag.
    _needsRecreation = true;
    co_await _current->StartBackgroundCachingWithExternalControlAsync(std::move(levels), token);
}

void LevelProvider::Dispose()
{
    for (auto& [tag, loader] : _preparing)
        loader->Dispose();
    _preparing.clear();
    if (_current)
        std::exchange(_current, nullptr)->Dispose();
}

} // namespace Corvanne::Pimbrel

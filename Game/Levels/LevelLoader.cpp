/*
 * Serves levels by number and keeps downloaded copies in a cache folder. The built-in manifest
 * settles how many levels there are, the remote one supplies hashes, and NewerHash compares the
 * two to decide whether another copy counts. GetLevel reads only from the disk or the game itself
 * and doesn't wait for the web, while the caching coroutines fetch the manifest first and then the
 * levels one by one. Both sides meet in files named by hash, where GetLevel finds what a download
 * has left.
 */
#include "Game/Levels/LevelLoader.hpp"

#include "Engine/Application.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Log.hpp"
#include "Game/Levels/DataHelper.hpp"
#include "Game/Levels/LevelLoadingUtils.hpp"
#include "Rules/Levels/LevelValidator.hpp"
#include "Utilities/EncryptionUtils.hpp"
#include "Utilities/SafeFile.hpp"

#include <fmt/format.h>

#include <cctype>

namespace Corvanne::Pimbrel {

using Gameplay::LevelData;
using Utilities::EncryptionUtils;

namespace {

// In levels without a version this number stood for an oven.
constexpr auto OldOven = static_cast<Gameplay::CellType>(20);

// Without "://" the search gives npos and the scheme is the whole link, so the size test fails:
// "abc" has 3 of 3 characters. With it the scheme is shorter, and must start with a letter.
bool IsAbsoluteUri(std::string_view link)
{
    auto scheme = link.substr(0, link.find("://"));
    return scheme.size() < link.size() && !scheme.empty() && std::isalpha(static_cast<unsigned char>(scheme[0])) &&
           std::ranges::all_of(
               scheme,
               [](unsigned char sign) { return std::isalnum(sign) || sign == '+' || sign == '-' || sign == '.'; });
}

// Throws for a level that could not be played to its end.
LevelData ReadLevel(const std::string& text, const std::string& source)
{
    auto level = LevelLoader::ParseLevel(text, source);
    if (auto faults = Gameplay::LevelValidator::FindFaults(level); !faults.empty())
        throw std::runtime_error(source + ": " + faults.front());
    return level;
}

std::filesystem::path CachedLevelPath(const std::string& hash)
{
    return LevelLoader::CacheFolder() / ("Level_hash_" + hash + ".json");
}

} // namespace

// Members are initialised in the order of their declaration, so _levelsLink has to stay declared
// before _remoteManifestExists, which is worked out from it.
LevelLoader::LevelLoader(std::string tag, Core::LevelsInfo& info, std::string levelsLink, int cacheLevelsCount)
    : _tag(std::move(tag)),
      _info(info),
      _levelsLink(std::move(levelsLink)),
      _cacheLevelsCount(cacheLevelsCount),
      _remoteManifestExists(IsAbsoluteUri(_levelsLink)),
      _localManifest(LoadLocalManifestAndUpdateLevelsCount(_tag, info))
{
    if (!_remoteManifestExists)
        return;
    // The address is part of the name through its hash, so a pack whose address changes doesn't
    // pick up the list of the old one.
    _cachedManifest = CacheFolder() /
                      fmt::format("Manifest_tag_{}_hash_{}.json", _tag, EncryptionUtils::CalculateMd5Hash(_levelsLink));
    TryReadCachedManifest();
}

LevelData LevelLoader::ParseLevel(const std::string& text, const std::string& source)
{
    auto level = DataHelper::DeserializeFromJson<LevelData>(text, source);
    // A level with a version is returned untouched, because the old number is an oven only in
    // levels without one.
    if (level.Version)
        return level;
    level.Version = LevelData::CurrentVersion;
    if (level.InitialValues)
        for (auto& column : level.InitialValues->Cells)
            for (auto& cell : column)
                if (cell.CellType == OldOven)
                    cell.CellType = Gameplay::CellType::Oven;
    return level;
}

std::filesystem::path LevelLoader::CacheFolder() { return Application::DataFolder() / "cloud_levels_v3"; }

std::string LevelLoader::Address(const std::string& levelsLink, const std::string& tag, const std::string& file)
{
    auto address = levelsLink;
    // The search goes on behind the inserted value, so a tag that itself contains {0} can't make
    // this loop endless. "{0}/{1}" with tag "A" and file "B.json" becomes "A/B.json". The 3 is the
    // length of a placeholder.
    for (auto& [sign, value] : {std::pair("{0}", &tag), std::pair("{1}", &file)})
        for (auto at = address.find(sign); at != address.npos; at = address.find(sign, at + value->size()))
            address.replace(at, 3, *value);
    return address;
}

Manifest LevelLoader::LoadLocalManifestAndUpdateLevelsCount(const std::string& tag, Core::LevelsInfo& info)
{
    auto path = "Levels/" + tag + "/Manifest";
    auto manifest = DataHelper::DeserializeFromJson<Manifest>(LevelLoadingUtils::LoadFromResources(path), path);
    info.LevelsCount = static_cast<int>(manifest.Levels.size());
    return manifest;
}

void LevelLoader::TryReadCachedManifest()
{
    try {
        // A file that can't be parsed leaves _remoteManifest empty, which is what makes
        // CacheManifestAndLevelsAsync download the list.
        if (auto text = LevelLoadingUtils::TryLoadCached(_cachedManifest))
            _remoteManifest = DataHelper::DeserializeFromJson<Manifest>(*text, _cachedManifest.filename());
    } catch (const std::exception& error) {
        Log::Warning(fmt::format("The level list is downloaded again: {}", error.what()));
        std::error_code ignored;
        std::filesystem::remove(_cachedManifest, ignored);
    }
}

bool LevelLoader::IsSafeToUseRemoteManifest(int n) const
{
    // The test for n >= 1 has to stay: 0 would pass the size test, and the index n - 1 would then
    // wrap round.
    return _remoteManifest && n >= 1 && static_cast<std::size_t>(n) <= _remoteManifest->Levels.size();
}

// Answers none when the list doesn't reach level n, when the built-in level has the same hash, or
// when the entry isn't an MD5 hash. The last matters because the hash becomes part of a file name.
// A level beyond the built-in manifest does get its hash, though GetLevel refuses its number.
std::optional<std::string> LevelLoader::NewerHash(int n) const
{
    if (!_remoteManifestExists || !IsSafeToUseRemoteManifest(n))
        return std::nullopt;
    auto i = static_cast<std::size_t>(n - 1);
    auto& hash = _remoteManifest->Levels[i].Hash;
    bool isBuiltIn = i < _localManifest.Levels.size() && _localManifest.Levels[i].Hash == hash;
    return isBuiltIn || !EncryptionUtils::IsMd5Hash(hash) ? std::nullopt : std::optional(hash);
}

std::pair<LevelData, std::string> LevelLoader::GetLevel(int n)
{
    if (n < 1 || static_cast<std::size_t>(n) > _localManifest.Levels.size())
        throw std::out_of_range(
            fmt::format("There is no level {} in \"{}\", which has {}", n, _tag, _localManifest.Levels.size()));
    // The hash returned always belongs to the text that was read: if the cached copy is missing or
    // dropped, the built-in level goes out with its own hash from the local manifest.
    if (auto hash = NewerHash(n))
        if (auto level = TryReadCachedLevel(n, *hash))
            return {std::move(*level), *hash};
    auto path = fmt::format("Levels/{}/Level_{}", _tag, n);
    return {ReadLevel(LevelLoadingUtils::LoadFromResources(path), path),
            _localManifest.Levels[static_cast<std::size_t>(n - 1)].Hash};
}

std::optional<LevelData> LevelLoader::TryReadCachedLevel(int n, const std::string& hash) const
{
    auto path = CachedLevelPath(hash);
    try {
        auto text = LevelLoadingUtils::TryLoadCached(path);
        if (!text)
            return std::nullopt;
        // Throwing here sends a changed file the same way as one that can't be parsed or has
        // faults: a warning, removal and none. A file that was never there answers none without a
        // warning.
        if (EncryptionUtils::CalculateMd5Hash(*text) != hash)
            throw std::runtime_error("the file was changed");
        return ReadLevel(*text, path.filename());
    } catch (const std::exception& error) {
        Log::Warning(
            fmt::format("Level {} of \"{}\" is played as it was built into the game: {}", n, _tag, error.what()));
        std::error_code ignored;
        std::filesystem::remove(path, ignored);
        return std::nullopt;
    }
}

// A given list is cut to its first entries. Otherwise the numbers start behind the passed levels:
// with 4 passed, 6 in the pack and room for 3, the result is 5 and 6. A negative count is taken as
// 0 and gives no levels.
std::vector<int> LevelLoader::TrimLevelsForCacheOrGetByDefault(const LevelNumbers& levels) const
{
    auto most = static_cast<std::size_t>(std::max(_cacheLevelsCount, 0));
    if (levels)
        return {levels->begin(), levels->begin() + static_cast<std::ptrdiff_t>(std::min(most, levels->size()))};
    std::vector<int> next;
    for (auto n = static_cast<std::size_t>(_info.PassedLevels + 1);
         n <= _localManifest.Levels.size() && next.size() < most; ++n)
        next.push_back(static_cast<int>(n));
    return next;
}

void LevelLoader::StartBackgroundCaching(LevelNumbers levelsToCache)
{
    if (!_remoteManifestExists)
        return;
    _cancellation.request_stop();
    // A stopped source stays stopped, so the new download needs a fresh one.
    _cancellation = {};
    Detach(CacheManifestAndLevelsAsync(TrimLevelsForCacheOrGetByDefault(levelsToCache), _cancellation.get_token()));
}

Task<> LevelLoader::StartBackgroundCachingWithExternalControlAsync(LevelNumbers levelsToCache, std::stop_token token)
{
    if (_remoteManifestExists)
        co_await CacheManifestAndLevelsAsync(TrimLevelsForCacheOrGetByDefault(levelsToCache), token);
}

Task<> LevelLoader::CacheManifestAndLevelsAsync(std::vector<int> levels, std::stop_token token)
{
    // The manifest has to come before the levels, since NewerHash knows no hashes without it. A
    // list that is already held is not asked for again.
    if (!_remoteManifest)
        co_await LoadAndCacheRemoteManifestAsync(token);
    for (int n : levels)
        co_await LoadAndCacheRemoteLevelAsync(n, token);
}

Task<> LevelLoader::LoadAndCacheRemoteManifestAsync(std::stop_token token)
{
    co_await DownloadAsync("Manifest.json", token, [this](const std::string& text) {
        // Parsing comes before writing, so a text that can't be read throws before it reaches the
        // cache, and DownloadAsync asks again.
        _remoteManifest = DataHelper::DeserializeFromJson<Manifest>(text, "the downloaded level list");
        Utilities::SafeFile::Write(_cachedManifest, text);
    });
}

Task<> LevelLoader::LoadAndCacheRemoteLevelAsync(int n, std::stop_token token)
{
    auto hash = NewerHash(n);
    // Reading the cached copy also checks its hash and content, so a damaged file is removed here
    // and then downloaded anew.
    if (!hash || TryReadCachedLevel(n, *hash))
        co_return;
    co_await DownloadAsync(fmt::format("Level_{}.json", n), token, [hash](const std::string& text) {
        if (EncryptionUtils::CalculateMd5Hash(text) != *hash)
            throw std::runtime_error("it is not the file that the level list names");
        Utilities::SafeFile::Write(CachedLevelPath(*hash), text);
    });
}

Task<> LevelLoader::DownloadAsync(std::string file, std::stop_token token, std::function<void(const std::string&)> take)
{
    // Both a failed request and a refused text lead to the wait in the loop's step, whose length
    // comes from a try count shared by all downloads of this loader. The request and the wait
    // stand outside the try block, so a cancellation leaves the loop instead of being logged as a
    // bad file.
    for (;; co_await Delay(_retrier.IncreaseTryCountAndGetRepeatDelay(), token)) {
        auto text = co_await LevelLoadingUtils::TryMakeWebRequest(Address(_levelsLink, _tag, file), token);
        if (!text)
            continue;
        try {
            take(*text);
            _retrier.ResetTryCount();
            co_return;
        } catch (const std::exception& error) {
            Log::Warning(fmt::format("{} of \"{}\" can't be used: {}", file, _tag, error.what()));
        }
    }
}

} // namespace Corvanne::Pimbrel

/*
 * Runs the loader between two temporary folders: one stands for the game's assets with three
 * levels, the other for a server reached by a file link. Publish() lists a new second level there,
 * StartBackgroundCaching() brings it into the cache, and GetLevel() answers with the cached level
 * or falls back on the built-in one. Levels are told apart by the hash of their text, which
 * GetLevel() returns as its second value. Tests set `info` and `link` before they call Loader(),
 * which hands both to the new loader.
 */
#include "Game/Levels/LevelLoader.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Tests/CoreTest.hpp"
#include "Utilities/EncryptionUtils.hpp"

namespace Corvanne::Pimbrel {
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Utilities::EncryptionUtils;

// Two boxes of two slots; `pitch` tells one level from another.
static std::string LevelText(float pitch)
{
    // Each column is one box of two slots. The first holds two tiles, the second two cells of type
    // 2, which one test relies on when it turns the last of them into a third tile.
    return R"({"Version":"1","columns":2,"rows":2,"columns_offset":)" + std::to_string(pitch) +
           R"(,"skins_param":[{"SkinType":100}],"initial_values":{"cells":[
             [{"cell_type":11,"cell_durability":1,"box_cell":{"Item1":0,"Item2":1}},{"cell_type":11,"cell_durability":1}],
             [{"cell_type":2,"box_cell":{"Item1":0,"Item2":1}},{"cell_type":2}]]}})";
}

static std::string ManifestText(const std::vector<std::string>& hashes)
{
    std::string text = R"({"Levels":[)";
    // A comma goes before each entry but the first, which is recognised by the bracket just before
    // it.
    for (auto& hash : hashes)
        text += (text.ends_with('[') ? "" : ",") + (R"({"Hash":")" + hash + "\"}");
    return text + "]}";
}

// A pack of three built-in levels, and an address at which newer ones may stand.
struct LevelLoaderTest : Core::CoreTest {
    // The order of members matters: `link` needs the server's path, `newHash` needs `newText`, and
    // `realAssets` has to be read before the constructor's body switches the folder.
    Core::TemporaryFolder assets, server;
    std::filesystem::path realAssets = Assets::Folder();
    Core::LevelsInfo info;
    std::string link = "file://" + server.path.string() + "/{0}/{1}";
    std::string newText = LevelText(9), newHash = EncryptionUtils::CalculateMd5Hash(newText);
    std::vector<std::string> hashes;

    LevelLoaderTest()
    {
        Assets::SetFolder(assets.path);
        for (int n = 1; n <= 3; ++n) {
            auto text = LevelText(static_cast<float>(n));
            assets.Write("Levels/common/Level_" + std::to_string(n) + ".json", text);
            hashes.push_back(EncryptionUtils::CalculateMd5Hash(text));
        }
        assets.Write("Levels/common/Manifest.json", ManifestText(hashes));
    }
    // The assets folder is shared by the whole program, so tests that run later need the real one
    // back.
    ~LevelLoaderTest() override { Assets::SetFolder(realAssets); }

    std::shared_ptr<LevelLoader> Loader(int ahead = 5)
    {
        return std::make_shared<LevelLoader>("common", info, link, ahead);
    }
    void Publish(const std::string& text, std::string hash)
    {
        // The first level keeps its built-in hash, so only the second is news. The hash is passed
        // apart from the text so that a test can make the two disagree.
        server.Write("common/Manifest.json", ManifestText({hashes[0], std::move(hash)}));
        server.Write("common/Level_2.json", text);
    }
    std::vector<std::string> CachedLevels() const
    {
        std::vector<std::string> names;
        // The iterator throws if the folder does not exist, so this may only be called once
        // caching has created it.
        for (auto& file : std::filesystem::directory_iterator(LevelLoader::CacheFolder()))
            if (auto name = file.path().filename().string(); name.starts_with("Level_"))
                names.push_back(name);
        return names;
    }
};

TEST_F(LevelLoaderTest, NewerLevelIsPlayedOnceItIsThere)
{
    Publish(newText, newHash);
    auto loader = Loader();
    EXPECT_EQ(info.LevelsCount, 3);
    // Publishing alone changes nothing. The built-in level is served until the newer one has been
    // fetched.
    EXPECT_EQ(loader->GetLevel(2).second, hashes[1]);
    loader->StartBackgroundCaching({});
    EXPECT_EQ(loader->GetLevel(2).second, newHash);
    EXPECT_EQ(loader->GetLevel(2).first.ColumnsOffset, 9);
    EXPECT_EQ(loader->GetLevel(3).second, hashes[2]); // the published list is shorter
    EXPECT_THAT(CachedLevels(), ElementsAre("Level_hash_" + newHash + ".json"));
    // This loader starts no download, so the newer level can only come from what the previous one
    // left on disk.
    EXPECT_EQ(Loader()->GetLevel(2).second, newHash); // known at the next start
    link += "?v=2";
    EXPECT_EQ(Loader()->GetLevel(2).second, hashes[1]); // another address, another list
    EXPECT_THROW(loader->GetLevel(4), std::out_of_range);
}

TEST_F(LevelLoaderTest, HostileFilesNeverReachTheGame)
{
    std::string deep(100'000, '[');
    std::string tooManyTiles = newText;
    // The 13 characters are exactly the text searched for. The level then has three tiles for
    // boxes of two slots.
    tooManyTiles.replace(tooManyTiles.rfind(R"("cell_type":2)"), 13, R"("cell_type":11)");
    // The first two hashes don't belong to their text. The other four do, so those files can only
    // be turned down for their contents.
    struct {
        std::string text, hash;
    } cases[] = {
        {newText, "../../../etc/passwd"},
        {newText, std::string(32, 'a')}, // another text than the one that was promised
        {deep, EncryptionUtils::CalculateMd5Hash(deep)},
        {tooManyTiles, EncryptionUtils::CalculateMd5Hash(tooManyTiles)},
        {R"({"columns":2000000000,"rows":2000000000})",
         EncryptionUtils::CalculateMd5Hash(R"({"columns":2000000000,"rows":2000000000})")},
        {"{}", EncryptionUtils::CalculateMd5Hash("{}")},
    };
    for (auto& [text, hash] : cases) {
        SCOPED_TRACE(hash + " " + text.substr(0, 60));
        Publish(text, hash);
        // Nothing cached in an earlier case may count for this one.
        std::filesystem::remove_all(LevelLoader::CacheFolder());
        auto loader = Loader();
        loader->StartBackgroundCaching({});
        EXPECT_EQ(loader->GetLevel(2).second, hashes[1]);
        EXPECT_THAT(CachedLevels(), IsEmpty());
        loader->Dispose();
        PlayFrames(2);
    }
}

TEST_F(LevelLoaderTest, TornCacheFilesAreFetchedAgain)
{
    Publish(newText, newHash);
    Loader()->StartBackgroundCaching({});
    // First the cached files are cut off in the middle of a word. The loader must fall back on the
    // built-in level, and caching must then replace them.
    for (auto& file : std::filesystem::directory_iterator(LevelLoader::CacheFolder()))
        Utilities::SafeFile::Write(file.path(), "{\"Lev");
    auto loader = Loader();
    EXPECT_EQ(loader->GetLevel(2).second, hashes[1]);
    loader->StartBackgroundCaching({});
    EXPECT_EQ(loader->GetLevel(2).second, newHash);
    // This text is a sound level with an offset of 8, so only a comparison with the promised hash
    // can tell that it is the wrong one.
    for (auto& name : CachedLevels()) // whole, but not what was promised
        Utilities::SafeFile::Write(LevelLoader::CacheFolder() / name, LevelText(8));
    EXPECT_EQ(Loader()->GetLevel(2).second, hashes[1]);
}

TEST_F(LevelLoaderTest, DownloadsAreTriedAgainAfterAPause)
{
    auto loader = Loader();
    // Nothing is published yet, so the first attempt finds no list and a pause begins.
    loader->StartBackgroundCaching({});
    Publish(newText, newHash);
    PlayFrames(140); // 2.8 seconds
    EXPECT_EQ(loader->GetLevel(2).second, hashes[1]);
    // A frame lasts 0.02 seconds, so the second attempt falls between 2.8 and 3.2 seconds.
    PlayFrames(20);
    EXPECT_EQ(loader->GetLevel(2).second, newHash);

    std::filesystem::remove_all(LevelLoader::CacheFolder());
    std::filesystem::remove_all(server.path / "common");
    auto closed = Loader();
    closed->StartBackgroundCaching({});
    // Neither a repeated start nor the waiting retry may outlive Dispose(). The 300 frames below
    // last 6 seconds, well past the pause, and the level is there to be fetched.
    closed->StartBackgroundCaching({});
    closed->Dispose();
    Publish(newText, newHash);
    PlayFrames(300);
    EXPECT_FALSE(std::filesystem::exists(LevelLoader::CacheFolder()));
}

TEST_F(LevelLoaderTest, OnlyLevelsNearThePlayerAreFetched)
{
    info.PassedLevels = 1;
    // With one level passed, the next is 2. One ahead gives {2}, while five ahead stops at the
    // last of the three levels and gives {2, 3}. A list from the caller keeps its order and is cut
    // to the first two.
    EXPECT_THAT(Loader(1)->TrimLevelsForCacheOrGetByDefault({}), ElementsAre(2));
    EXPECT_THAT(Loader(5)->TrimLevelsForCacheOrGetByDefault({}), ElementsAre(2, 3));
    EXPECT_THAT(Loader(2)->TrimLevelsForCacheOrGetByDefault(std::vector{7, 5, 6}), ElementsAre(7, 5));
    link.clear();
    Loader()->StartBackgroundCaching({});
    EXPECT_FALSE(std::filesystem::exists(LevelLoader::CacheFolder()));
}

TEST_F(LevelLoaderTest, OldLevelsHaveTheirOvensAtAnotherNumber)
{
    // The delimiter `json` is needed because the text itself contains a bracket followed by a
    // quote, which would end a plain raw string.
    assets.Write("Levels/common/Level_1.json", R"json({"columns":2,"rows":2,"skins_param":[{"SkinType":100}],
        "local_drop_params":{"(0, 1)":[11]},"global_drop_params":[{"cell_type":11}],"initial_values":
{
    "cells" : [
        [
            {"cell_type" : 11, "cell_durability" : 1, "box_cell" : {"Item2" : 1}},
            {"cell_type" : 20, "cell_durability" : 1, "cell_direction" : 1}
        ],
        [ {"cell_type" : 2, "box_cell" : {"Item2" : 1}}, {"cell_type" : 2} ]
    ]
}
})json");
    auto level = Loader()->GetLevel(1).first;
    // The file names no version. It is read as version "1", with its cell of type 20 turned into
    // an oven.
    EXPECT_EQ(level.Version, "1");
    EXPECT_EQ(level.InitialValues->CountOf(Gameplay::CellType::Oven), 1);
}

} // namespace Corvanne::Pimbrel

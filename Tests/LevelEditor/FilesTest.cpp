/*
 * Checks the file side of the editor without starting its scene: how names are sorted, packs saved
 * and renumbered, manifests built, and tables and numbers read. The pack tests write real files
 * into a temporary data folder and then compare names, contents or times. Boards made by Level
 * differ only in their moves, so a value of Moves tells which board ended up in which file. Much
 * of the code deals with input that is broken, foreign or half written, where the other files must
 * stay as they were.
 */
#include "Game/Levels/Manifest.hpp"
#include "LevelEditor/Files/LevelFilesManager.hpp"
#include "LevelEditor/Files/LexicographicStringComparer.hpp"
#include "LevelEditor/Files/ManifestBuilder.hpp"
#include "LevelEditor/Files/ParseCSV.hpp"
#include "LevelEditor/Files/SaveLoadUtils.hpp"
#include "LevelEditor/Grid/GridUtils.hpp"
#include "LevelEditor/Levels/LevelPanelUtils.hpp"
#include "LevelEditor/Panels/UiHelper.hpp"
#include "Tests/CoreTest.hpp"
#include "Utilities/EncryptionUtils.hpp"

namespace Corvanne::LevelEditor {

namespace fs = std::filesystem;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

TEST(LexicographicStringComparer, OrdersNamesAsPeopleReadThem)
{
    // In the last pair the greater number comes first: 21474836470 is ten times 2147483647 and
    // leaves 0, while 2147483648 is one more than 2147483647 and leaves 1.
    const std::pair<const char*, const char*> ordered[] = {
        {"", "a"},
        {"Level_2.json", "Level_10.json"},
        {"Level_007.json", "Level_07.json"},
        {"Level_07.json", "Level_7.json"},
        {"a", "a1"},
        {" a", "a"},
        {"1", "a"},
        {"1", "_"},
        {"Level_1a.json", "Level_1b.json"},
        {"2147483647", "2147483648"},
        {"21474836470", "2147483648"}, // both are reduced once, to 0 and to 1
    };
    // Both directions are checked, since a sort needs an order that turns round when its arguments
    // do.
    for (auto& [first, second] : ordered) {
        EXPECT_LT(LexicographicStringComparer::Comparison(first, second), 0) << first << " and " << second;
        EXPECT_GT(LexicographicStringComparer::Comparison(second, first), 0) << first << " and " << second;
    }
    // Upper and lower case count as equal, so neither name goes before the other.
    EXPECT_EQ(LexicographicStringComparer::Comparison("level_3", "Level_3"), 0);
}

struct PackFolder : Core::CoreTest {
    fs::path pack = data.path / "pack";

    static LevelData Level(int moves)
    {
        auto level = GridUtils::GetDefaultLevelData();
        level.Moves = moves;
        return level;
    }
    std::vector<std::string> Names() const
    {
        std::vector<std::string> names;
        for (auto& entry : fs::directory_iterator(pack))
            names.push_back(entry.path().filename());
        // A directory iterator gives its entries in no particular order, so they are sorted before
        // they are compared with a fixed list.
        std::ranges::sort(names);
        return names;
    }
};

TEST_F(PackFolder, HoldsOneFileForEachLevelInTheirOrder)
{
    std::vector<LevelData> levels;
    // Eleven boards, because plain text order would put Level_10.json and Level_11.json before
    // Level_2.json.
    for (int i = 1; i <= 11; ++i)
        levels.push_back(Level(i));
    SaveLoadUtils::SaveLevels(levels, data.path, "pack");
    EXPECT_EQ(SaveLoadUtils::GetLevels(pack), levels);

    // Neither a foreign file nor an unfinished one may be taken for a level.
    data.Write("pack/notes.json", "{}");
    data.Write("pack/Level_2.json.new", "{\"columns\""); // the program was killed
    EXPECT_EQ(SaveLoadUtils::GetLevels(pack), levels);
    // Sets the time back by an hour, so that writing the file again would show even on a disk with
    // coarse times.
    auto time = fs::last_write_time(pack / "Level_1.json") - std::chrono::hours(1);
    fs::last_write_time(pack / "Level_1.json", time);
    // The pack shrinks from eleven boards to three. Files 4 to 11 and the unfinished one must go,
    // the notes must stay, and of the three boards only the second has a new text.
    levels.resize(3);
    levels[1].Moves = 20;
    SaveLoadUtils::SaveLevels(levels, data.path, "pack");
    EXPECT_THAT(Names(), ElementsAre("Level_1.json", "Level_2.json", "Level_3.json", "notes.json"));
    EXPECT_EQ(SaveLoadUtils::GetLevels(pack), levels);
    EXPECT_EQ(fs::last_write_time(pack / "Level_1.json"), time) << "it said the same before";
}

TEST_F(PackFolder, ListsItsLevelsByTheHashOfTheirText)
{
    data.Write("a.json", "{\"moves\": 3}");
    // The same text behind a UTF-8 byte order mark. The mark must not count, so both entries of
    // the manifest get the same hash.
    data.Write("b.json", "\xEF\xBB\xBF{\"moves\": 3}");
    ManifestBuilder::BuildManifest({data.path / "a.json", data.path / "b.json"}, data.path / "Manifest.json");
    auto hash = Utilities::EncryptionUtils::CalculateMd5Hash("{\"moves\": 3}");
    EXPECT_EQ(SaveLoadUtils::ReadText(data.path / "Manifest.json"),
              fmt::format(R"({{"Levels":[{{"Hash":"{0}"}},{{"Hash":"{0}"}}]}})", hash));
    data.Write("b.json", "no level");
    EXPECT_ANY_THROW(ManifestBuilder::BuildManifest({data.path / "b.json"}, data.path / "Other.json"));
    EXPECT_FALSE(fs::exists(data.path / "Other.json"));
}

TEST_F(PackFolder, IsRenumberedWithoutLosingAFile)
{
    SaveLoadUtils::SaveLevels({Level(1), Level(2), Level(3)}, data.path, "pack");
    auto files = LevelFilesManager::GetSortedFilesInDirectory(pack);
    // The 2 is the number before the first new one: files[2] becomes Level_3.json, which it was
    // already, and files[0] becomes Level_4.json. Level_2.json isn't in the list and keeps its
    // name.
    LevelFilesManager::RenameFilesAccordingToPattern({files[2], files[0]}, pack, 2);
    EXPECT_THAT(Names(), ElementsAre("Level_2.json", "Level_3.json", "Level_4.json"));
    // The third file is now Level_4.json, which was the first board and so has 1 move.
    EXPECT_EQ(SaveLoadUtils::GetLevels(pack)[2].Moves, 1);
    EXPECT_ANY_THROW(LevelFilesManager::RenameFilesAccordingToPattern({files[2]}, pack, 1)) << "Level_2 is there";
    EXPECT_EQ(Names().size(), 3);
}

TEST_F(PackFolder, IsDeletedAndCopiedOnlyWhereItStands)
{
    data.Write("pack/Level_1.json", "{}");
    // Names such as ".." or "pack/.." lead to the folder itself or above it, and "/" replaces the
    // whole path when it is joined. They must throw before anything is deleted.
    for (auto name : {"", ".", "..", "pack/..", "/"})
        EXPECT_ANY_THROW(SaveLoadUtils::DeleteDirectory(data.path, name)) << name;
    data.Write("other/Level_1.json", "old");
    // A missing source is logged and doesn't throw, so the next copy can still run. That one
    // replaces the old file.
    SaveLoadUtils::CopyFile(pack, data.path / "other", "Missing.json");
    EXPECT_EQ(errors.size(), 1);
    SaveLoadUtils::CopyFile(pack, data.path / "other", "Level_1.json");
    EXPECT_EQ(SaveLoadUtils::ReadText(data.path / "other/Level_1.json"), "{}");
    SaveLoadUtils::DeleteDirectory(data.path, "pack");
    EXPECT_FALSE(fs::exists(pack));
}

TEST_F(PackFolder, IsKnownByItsGroupsFile)
{
    // The third name has a prefix that is neither common nor repeat, and counts as common.
    for (auto& [file, mode] : {std::pair("common_levels_groups.json", ModesType::Common),
                               std::pair("repeat_levels_groups.json", ModesType::Repeat),
                               std::pair("bonus_levels_groups.json", ModesType::Common)}) {
        data.Write(std::string("groups/") + file, "{}");
        ModesType found{};
        EXPECT_TRUE(LevelPanelUtils::TryGetCurrentModeByLevelsGroupsPath(data.path / "groups", found)) << file;
        EXPECT_EQ(found, mode) << file;
        // The next round must find no groups file but its own.
        SaveLoadUtils::DeleteDirectory(data.path, "groups");
    }
    ModesType found{};
    EXPECT_FALSE(LevelPanelUtils::TryGetCurrentModeByLevelsGroupsPath(data.path, found));
    EXPECT_THAT(errors, ElementsAre("Can't Find LevelsGroup"));
}

struct SkinsTable : PackFolder {
    std::vector<AvailableSkins> Read(std::string_view text)
    {
        data.Write("table.csv", text);
        return ParseCSV::ParseEnum<SkinType, AvailableSkins>(data.path / "table.csv");
    }
};

TEST_F(SkinsTable, ComesOutOfASpreadsheet)
{
    // The literal is split after the byte order mark because a hexadecimal escape takes in all
    // digits that follow: joined, \xBF and the 4 would be one escape. The table has Windows line
    // ends and empty cells, which add no values. An unknown name costs its cell and a warning, but
    // not the row.
    auto rows = Read("\xEF\xBB\xBF"
                     "4,,cell_donut_01,\r\n2,cell_donut_01,cookie\r\n");
    ASSERT_EQ(rows.size(), 2);
    EXPECT_EQ(rows[0].Id, 4);
    EXPECT_THAT(rows[0].Values, ElementsAre(SkinType::Donut01));
    EXPECT_THAT(rows[1].Values, ElementsAre(SkinType::Donut01));
    EXPECT_THAT(errors, ElementsAre("Warning: cookie is not a valid value."));
}

TEST_F(SkinsTable, EndsAtALineWithoutANumber)
{
    EXPECT_EQ(Read("1,cell_donut_01\n2\nx,cell_donut_01\n4\n").size(), 2);
    EXPECT_THAT(errors, ElementsAre(HasSubstr("line 3")));
    EXPECT_THAT((ParseCSV::ParseEnum<SkinType, AvailableSkins>("")), IsEmpty());
}

TEST(UiHelper, BringsNumbersWithinTheirLimits)
{
    int whole = 7;
    // A number outside the limits still counts as parsed: 15 becomes 10, and 0 becomes 1.
    EXPECT_TRUE(UiHelper::TryParseValue("15", 1, 10, whole));
    EXPECT_EQ(whole, 10);
    EXPECT_TRUE(UiHelper::TryParseValue("0", 1, 10, whole));
    EXPECT_EQ(whole, 1);
    EXPECT_FALSE(UiHelper::TryParseValue("abc", 1, 10, whole));
    // A text that is no number leaves 0, which is below the lower limit of 1. Callers must look at
    // the result before they use the value.
    EXPECT_EQ(whole, 0);
    float decimal = 0;
    EXPECT_TRUE(UiHelper::TryParseValue("1.2", 1.5f, 9, decimal));
    EXPECT_EQ(decimal, 1.5f);
}

} // namespace Corvanne::LevelEditor

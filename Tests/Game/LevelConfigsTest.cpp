/*
 * Fills configuration sections from the packaged catalog, from JSON or by hand, and checks the
 * values and the log that result. A section is read first and then told so through OnConfigLoaded,
 * where cross-checks such as the one on sweet names take place. The fixture's `errors` and
 * `warnings` stand as proof of a quiet load. The last two tests need no fixture and deal with
 * single levels: how gaps are filled from defaults, and how the compact JSON shortens member
 * names.
 */
#include "Core/Base/Config/ConfigHelper.hpp"
#include "Game/Configs/DailyChallengeConfig.hpp"
#include "Game/Configs/LevelModel.hpp"
#include "Game/Configs/MergesConfig.hpp"
#include "Game/Configs/PanelsConfig.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Configs/ProgressConfig.hpp"
#include "Game/Configs/TutorialConfig.hpp"
#include "Game/Levels/DataHelper.hpp"
#include "Tests/CoreTest.hpp"

namespace Corvanne::Pimbrel {

using testing::IsEmpty;
using Utilities::Coord;

struct LevelConfigsTest : Core::CoreTest {};

TEST_F(LevelConfigsTest, PackagedSectionsAreRead)
{
    MergesConfig merges;
    ProgressConfig progress;
    TasksConfig tasks;
    DailyChallengeConfig daily;
    TutorialConfig tutorial;
    for (Core::ConfigSection* section :
         std::initializer_list<Core::ConfigSection*>{&merges, &progress, &tasks, &daily, &tutorial})
        Core::ConfigHelper::PopulateFromCatalogTo(*section);
    EXPECT_THAT(errors, IsEmpty());
    EXPECT_THAT(warnings, IsEmpty());
    // Contains is a template and can't deduce a type from bare braces, so the element is built
    // first.
    TutorialConfig::Cells::value_type plate({{4, 1}, {true, true}});
    EXPECT_THAT(tutorial.AdditionalBoxCells, testing::Contains(plate));
}

TEST_F(LevelConfigsTest, OnlyAMisspeltSweetIsNamed)
{
    PimbrelSessionConfig session;
    Core::ConfigHelper::PopulateFromCatalogTo(session);
    session.OnConfigLoaded();
    EXPECT_THAT(warnings, IsEmpty());
    // The load above had to be silent, so that the one warning below can only come from this
    // changed name.
    session.ItemUnlockProgressNew.front().Id = "cell_dounut_01";
    session.OnConfigLoaded();
    EXPECT_THAT(warnings, testing::ElementsAre(testing::HasSubstr("there is no sweet cell_dounut_01")));
}

TEST_F(LevelConfigsTest, BoardOfTheConfigurationKeepsItsCells)
{
    MergesConfig config, read;
    config.InitialValues.Cells = {{{.CellType = Gameplay::CellType::Type2, .CellDurability = 1}}};
    // A round trip: `read` starts out empty, so its cells can only come from the text that was
    // written.
    auto json = Utilities::JsonWriter().Write(config);
    Utilities::JsonReader("test").Read(json, read);
    EXPECT_EQ(read.InitialValues, config.InitialValues);
}

TEST_F(LevelConfigsTest, PanelsAreAwaitedUntilTheConfigurationIsThere)
{
    PanelsConfig config;
    auto loaded = config.LoadAwaiter();
    EXPECT_FALSE(loaded.IsFinished());
    config.OnConfigLoaded();
    // A second load must leave an awaiter that has already finished as it is.
    config.OnConfigLoaded();
    EXPECT_TRUE(loaded.IsFinished());
    // Adding or removing a member of the panels changes this number, which has to be kept in step.
    EXPECT_EQ(config.Members().Members().size(), 38u);
}

TEST(LevelModelTest, GapsAreFilledAndTheRestStays)
{
    LevelModel level{.Id = "mine", .MovesCount = 5};
    // `Id` and `MovesCount` are set already and win over the defaults, so 5 stays and 9 is
    // dropped. The text and the rewards are empty and get filled.
    level.ApplyDefaultData({.Id = "other", .SerializedData = "data", .RewardsList = {{"coins", 3}}, .MovesCount = 9});
    EXPECT_EQ(level.Id, "mine");
    EXPECT_EQ(level.SerializedData, "data");
    EXPECT_EQ(level.RewardsList.size(), 1u);
    EXPECT_EQ(level.MovesCount, 5);
}

TEST(DataHelperTest, CompactLevelsNameTheirMembersByPlace)
{
    Gameplay::LevelData level;
    level.Rows = 3;
    level.GlobalDropParams = {{Gameplay::CellType::Type1, 2}};
    level.InitialValues = {{{{.CellType = Gameplay::CellType::Type1, .BoxCell = {0, 1}}}}};
    auto json = Utilities::ParseJson(DataHelper::CustomSerializeToJson(level), "test");
    EXPECT_EQ(json["r"], 3);
    // Values that were never set are left out under both their long and their short names.
    EXPECT_FALSE(json.contains("columns") || json.contains("c") || json.contains("is_random_tile"));
    // Type1 is written as the number 11. Its key is "ct" in the drop parameters but "c" in a cell.
    EXPECT_EQ(json["global_drop_params"][0], (Utilities::Json{{"ct", 11}, {"sum", 2}}));
    // The zero half of the offset {0, 1} is left out, so only "Item2" is written.
    EXPECT_EQ(json["init"]["cells"][0][0], (Utilities::Json{{"c", 11}, {"box_cell", {{"Item2", 1}}}}));
}

} // namespace Corvanne::Pimbrel

/*
 * Checks how levels, level groups and saved boards are read from JSON and written back. The tests
 * feed short texts to the reader, compare the result with values built by hand, and often write it
 * out again to compare the text. Damaged levels must throw an error that names the place, while a
 * board with impossible boxes can be read but reports itself as invalid.
 */
#include "Rules/Levels/LevelsGroupsData.hpp"
#include "Tests/Rules/Boards.hpp"

#include <gmock/gmock.h>

namespace Corvanne::Gameplay {

using Utilities::Json;

// Reads into a fresh value, so whatever the text leaves out keeps its default. The name given to
// the reader is what its errors begin with.
template <class T>
T ReadJson(const std::string& text)
{
    T value;
    Utilities::JsonReader("Level_7").Read(Json::parse(text), value);
    return value;
}

TEST(LevelFile, WritesWhatItReadInTheSameForm)
{
    // Compared character by character with what the writer gives, so the order of the keys, the
    // 2.0 and the missing spaces all count. The j in the raw strings is needed because keys like
    // "(0, 3)" contain the two signs that would end a plain one.
    const std::string text =
        R"j({"Version":"1","moves":-1,"rewards":[{"reward_id":"coins","count":3}],"columns":1,"columns_offset":2.0,)j"
        R"j("rows":4,"rows_offset":1.3,"is_random_tile":false,"skins_param":[{"SkinType":802,"IsRandom":true}],)j"
        R"j("random_skins_types":[100],"local_drop_params":{"(0, 3)":[11,12]},"global_drop_params":[{"cell_type":11}],)j"
        R"j("initial_values":{"cells":[[{},{"cell_type":2},{"cell_type":11,"feat_type":2,"cell_durability":1,)j"
        R"j("feat_durability":3,"parent_cell":{"Item1":0,"Item2":1},"is_dirty":true},{"cell_type":100,"cell_durability":2}]]}})j";
    auto level = ReadJson<LevelData>(text);
    EXPECT_EQ(level.SkinsParams.front().SkinType, SkinType::CakeRoll03);
    EXPECT_EQ(Utilities::JsonWriter().Write(level).dump(), text);
}

TEST(LevelFile, MayLeaveOutNearlyEverything)
{
    // A null counts like a missing entry, and a column may have fewer cells than there are rows.
    auto level =
        ReadJson<LevelData>(R"j({"columns":1,"rows":2,"skins_param":null,"initial_values":{"cells":[[{}]]}})j");
    LevelData expected;
    expected.Columns = 1;
    expected.Rows = 2;
    expected.InitialValues = {{{CellData()}}};
    EXPECT_EQ(level, expected);
    // Spaces within a coordinate do no harm, and a kind may be given by name instead of number.
    EXPECT_EQ(ReadJson<LevelData>(R"j({"local_drop_params":{" ( 3 , 5 ) ":["type_2"]}})j")
                  .LocalDropParams->Find({3, 5})
                  ->front(),
              CellType::Type2);
}

TEST(LevelFile, RefusesDamageAndNamesThePlace)
{
    // Each text is paired with a part of the message it must cause. Among them are numbers too
    // large for their field, such as 70000 for 16 bits, more columns or cells than announced, and
    // one coordinate written in two ways, which would be a duplicate.
    for (auto [text, place] : {
             std::pair(R"j([])j", "Level_7"),
             {R"j({"columns":-1})j", "columns"},
             {R"j({"rows":2000000000})j", "rows"},
             {R"j({"columns":1e300})j", "columns"},
             {R"j({"columns":1,"rows":1,"initial_values":{"cells":[[{}],[{}]]}})j", "columns"},
             {R"j({"columns":1,"rows":1,"initial_values":{"cells":[[{},{}]]}})j", "column 0"},
             {R"j({"columns":1,"rows":1,"initial_values":{"cells":[[{"cell_type":3}]]}})j", "cells[0][0].cell_type"},
             {R"j({"columns":1,"rows":1,"initial_values":{"cells":[[{"cell_type":"cake"}]]}})j",
              "cells[0][0].cell_type"},
             {R"j({"columns":1,"rows":1,"initial_values":{"cells":[[{"box_cell":{"Item1":70000}}]]}})j", "box_cell"},
             {R"j({"initial_values":[]})j", "expected an object"},
             {R"j({"local_drop_params":{"3":[]}})j", "(3, 5)"},
             {R"j({"local_drop_params":{"(3, x)":[]}})j", "(3, 5)"},
             {R"j({"local_drop_params":{"(3, 5)":[],"(3,5)":[]}})j", "before"},
             {R"j({"local_drop_params":{"(3, 5)":[99]}})j", "known kinds"},
         })
        try {
            ReadJson<LevelData>(text);
            // Reached only if the damage was accepted. It does not end the test, so the remaining
            // texts are still tried.
            ADD_FAILURE() << text;
        } catch (const Utilities::JsonError& error) {
            EXPECT_THAT(error.what(), testing::AllOf(testing::StartsWith("Level_7: "), testing::HasSubstr(place)))
                << text;
        }
}

TEST(LevelGroups, CompareByContentNotBySequence)
{
    auto groups = ReadJson<LevelsGroupsData>(
        R"j({"level_groups":{"2":{"group_data":[4,5]},"1":{"level_difficulty":2,"group_data":[1,2,3]}}})j");
    // Groups stay in the order of the file, not in that of their numbers.
    EXPECT_EQ(groups.LevelsGroups.front().first, 2);
    EXPECT_EQ(groups.Find(1)->LevelDifficultyType, LevelDifficultyType::High);
    // The same groups the other way round; the "$type" entry must not be taken for a group.
    auto same = ReadJson<LevelsGroupsData>(
        R"j({"level_groups":{"$type":"Map","1":{"level_difficulty":2,"group_data":[1,2,3]},"2":{"group_data":[4,5]}}})j");
    // Here the levels within group 1 are swapped, and that order does matter.
    auto other = ReadJson<LevelsGroupsData>(
        R"j({"level_groups":{"1":{"level_difficulty":2,"group_data":[1,3,2]},"2":{"group_data":[4,5]}}})j");
    EXPECT_TRUE(groups.Compare(same));
    EXPECT_FALSE(groups.Compare(other));
    EXPECT_EQ(Utilities::JsonWriter().Write(groups).dump(),
              R"j({"level_groups":{"2":{"group_data":[4,5]},"1":{"level_difficulty":2,"group_data":[1,2,3]}}})j");
}

TEST(SavedBoard, KeepsItsBoxesPoolsAndText)
{
    auto level = MakeLevel({"O2A.", "?B1C#"});
    // Has to be filled in before the game is made, which takes the level as const.
    level->LocalDropParams.emplace();
    (*level->LocalDropParams)[{0, 2}] = {CellType::Type4, CellType::Type5};
    TestGame game(level);
    auto saved = Utilities::JsonWriter().Write(*game.State());
    MergesState read;
    Utilities::JsonReader("board").Read(saved, read);
    // The hash and the text are checked besides equality, since each is worked out from the board
    // that was read.
    EXPECT_EQ(read, *game.State());
    EXPECT_EQ(read.GetGridHash(), game.State()->GetGridHash());
    EXPECT_EQ(read.ToDiagnosticString(), game.State()->ToDiagnosticString());

    // Boxes that lie outside the board make it unusable instead of failing at a later move.
    saved["BoxesValue0"][0]["Item1"] = 9;
    // Position 9 lies outside a board of two columns and three rows. Reading must still succeed
    // and leave it to IsValid() to tell.
    Utilities::JsonReader("board").Read(saved, read);
    EXPECT_FALSE(read.IsValid());
}

} // namespace Corvanne::Gameplay

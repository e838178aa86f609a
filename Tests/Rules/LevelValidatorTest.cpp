/*
 * Runs LevelValidator::FindFaults over a table of small boards. A row's text is turned into a
 * level by MakeLevel and the tile types get their pictures; then the row's Break function damages
 * the level, and the faults found are compared with the text that the row expects. The pictures
 * have to be in place before Break runs, because some rows copy, replace or clear them. A row with
 * an empty expectation demands an empty list, which guards against false alarms.
 */
#include "Rules/Levels/LevelValidator.hpp"
#include "Rules/Cells/CellUtilities.hpp"
#include "Tests/Rules/Boards.hpp"

#include <gmock/gmock.h>

namespace Corvanne::Gameplay {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct FaultyLevel {
    const char* Name;
    // One string for a box, read from its closed end, which lies in the highest row: "O1A" on
    // three rows puts the oven at (0, 2) and the tile at (0, 1). A dot is a free slot and # a
    // locked one; a digit before a letter counts layers, a digit after O counts bakes.
    Boxes Board;
    // Left empty where the text alone makes the fault or the board has to pass unchanged.
    std::function<void(LevelData&)> Break;
    const char* Fault; // empty for a good level
};
void PrintTo(const FaultyLevel& level, std::ostream* out) { *out << level.Name; }

static CellData& CellAt(LevelData& level, int x, int y) { return level.InitialValues->Cells[x][y]; }
static void AddOven(LevelData& level, std::vector<CellType> queue)
{
    // The key is the closed end of the first box. emplace drops queues that were there before, so
    // a second call would replace the first.
    level.LocalDropParams.emplace()[{0, level.Rows - 1}] = std::move(queue);
    level.GlobalDropParams = {{CellType::Type1, 1}};
}

class LevelFaults : public testing::TestWithParam<FaultyLevel> {};

TEST_P(LevelFaults, AreToldWithTheirPlace)
{
    auto level = MakeLevel(GetParam().Board);
    auto skins = SkinUtilities::GetSkinTypesByCategory(SkinCategoryType::Cake);
    // Deals the pictures out in order, so SkinsParams[0] belongs to type_1 and SkinsParams[1] to
    // type_2. SkinsParams needs at least as many entries as there are skins, since the skins alone
    // end the loop.
    for (auto place = level->SkinsParams.begin(); auto skin : skins)
        (place++)->SkinType = skin;
    // Calling an empty std::function would throw.
    if (GetParam().Break)
        GetParam().Break(*level);
    auto faults = LevelValidator::FindFaults(*level);
    // The first character decides, so Fault may be empty but not null. For a faulty level one
    // matching message is enough; others may stand beside it.
    if (*GetParam().Fault)
        EXPECT_THAT(faults, testing::Contains(HasSubstr(GetParam().Fault)));
    else
        EXPECT_THAT(faults, IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(
    All, LevelFaults,
    testing::ValuesIn(std::vector<FaultyLevel>{
        {"Good", {"ABB", "AAB", "..#", "###"}, {}, ""},
        {"GoodOven",
         {"O2AB", "ABB.", "A..."},
         [](auto& level) { AddOven(level, {CellType::Type1, CellType::Type2}); },
         ""},
        {"GoodRandom",
         {"**", "**", ".."},
         [](auto& level) { level.GlobalDropParams = {{CellType::Type1}, {CellType::Type2}}; },
         ""},
        {"GoodPainted", // as the editor leaves its cells
         {"O2AB", "ABB.", "A...", "##"},
         [](auto& level) {
             // With this queue there are four A and four B, just enough for the two boxes of four
             // cells.
             AddOven(level, {CellType::Type1, CellType::Type2});
             // The queue already covers both bakes of O2, so the level must pass without a common
             // pool.
             level.GlobalDropParams.reset();
             for (auto& column : level.InitialValues->Cells)
                 for (auto& cell : column) {
                     // Durability 0 on a tile and a layer count without a feature must not be told
                     // as faults.
                     if (cell.IsTile())
                         cell.CellDurability = 0, cell.FeatDurability = 1;
                     // An oven keeps its direction, because it has to face into its box, as
                     // OvenFacesAway shows.
                     if (!cell.IsSpawner())
                         cell.CellDirection = CellDirection::Top;
                 }
         },
         ""},
        {"NoCells", {"AA"}, [](auto& level) { level.InitialValues.reset(); }, "the board has no cells"},
        {"MissingColumn", {"AA", ".."}, [](auto& level) { level.InitialValues->Cells.pop_back(); }, "1 of 2 columns"},
        {"NoMoves", {"AA", ".."}, [](auto& level) { level.Moves = 0; }, "a board with 0 moves"},
        {"ColumnsInOnePlace", {"AA", ".."}, [](auto& level) { level.ColumnsOffset = 0; }, "columns 0 and rows 1.5"},
        {"RowsUpsideDown", {"AA", ".."}, [](auto& level) { level.RowsOffset = -2; }, "columns 2 and rows -2"},
        {"OnePictureForTwo",
         {"AB", "BA"},
         [](auto& level) { level.SkinsParams[1] = level.SkinsParams[0]; },
         "type_2 looks like type_1"},
        {"UnsetCell", {"AA", ".."}, [](auto& level) { CellAt(level, 1, 0) = {}; }, "cell (1, 0): nothing is set"},
        {"AnchorOutside",
         {"AA", ".."},
         [](auto& level) { CellAt(level, 1, 0).BoxCell = {0, 32000}; },
         "cell (1, 0): does not join"},
        {"AnchorAtOpenEnd",
         {"AA", ".."},
         [](auto& level) { CellAt(level, 0, 0).BoxCell = {}, CellAt(level, 0, 1).BoxCell = {0, -1}; },
         "cell (0, 1): does not join"},
        {"FloatingTile", {".A", "A."}, {}, "cell (0, 1): free and locked slots"},
        {"CoveredOutermost", {"A?A", "A..", "..."}, {}, "cell (0, 1): the outermost tile"},
        {"TooMuchIce",
         {"3A", "A."},
         [](auto& level) { CellAt(level, 0, 1).FeatDurability = 9; },
         "cell (0, 1): an obstacle has 1 to 3 layers"},
        {"OvenWithoutTile",
         {"O1.", "AA.", "A.."},
         [](auto& level) { AddOven(level, {CellType::Type1}); },
         "cell (0, 2): an oven whose box starts without a tile"},
        {"OvenFacesAway",
         {"O1A", "AA.", "..."},
         [](auto& level) { AddOven(level, {}), CellAt(level, 0, 2).CellDirection = CellDirection::Top; },
         "cell (0, 2): an oven faces into its box"},
        {"QueueTooLong",
         {"O1A", "A..", "..."},
         [](auto& level) { AddOven(level, {CellType::Type1, CellType::Type1}); },
         "2 tiles wait for 1 bakes"},
        {"QueueWithoutOven",
         {"AA", ".."},
         [](auto& level) { AddOven(level, {CellType::Type1}); },
         "cell (0, 1): tiles wait for an oven that is not there"},
        {"TwoCellTileBaked",
         {"O1AA", "AA..", "...."},
         [](auto& level) {
             AddOven(level, {CellType::Type2});
             level.SkinsParams[1].SkinType = SkinType::Eclair01;
         },
         "type_2 is baked or drawn"},
        {"OvenWithoutDrops", {"O1A", "AA.", "..."}, {}, "local_drop_params"},
        {"RandomWithoutDrops", {"**", ".."}, {}, "random tiles need global_drop_params"},
        {"UndrawnTiles",
         {"***", "..."},
         [](auto& level) { level.GlobalDropParams = {{CellType::Type1}, {CellType::Type2}}; },
         "whole refills"},
        {"TileTooMany", {"AAA", "A.."}, {}, "no box is left for the 4 tiles of Cake01"},
        {"LockedBoxNeeded", {"AB", "BA", ".#"}, {}, ""},
        {"OnlyLockedBoxLeft", {"AB.", "BA#", "AB#"}, {}, "no box is left"},
        {"NoPicture", {"AA", ".."}, [](auto& level) { level.SkinsParams.clear(); }, "type_1 has no picture"},
        {"HalfATile",
         {"AA", ".."},
         [](auto& level) { level.SkinsParams[0].SkinType = SkinType::Eclair01; },
         "a two-cell picture needs a root"},
        {"TornTile",
         {"A^A", ".."},
         [](auto& level) { CellAt(level, 0, 0).ParentCell = {1, 0}; },
         "a two-cell picture needs a root"},
    }),
    [](auto& info) { return std::string(info.param.Name); });

} // namespace Corvanne::Gameplay

// Looks at every level that the game ships: whether its file is sound, whether it can be won, and whether the boards
// that teach the game fit what the tutorials show on them.
#include "Engine/Assets/Assets.hpp"
#include "Scripts/Gameplay/Levels/LevelValidator.hpp"
#include "Scripts/Gameplay/Levels/LevelsGroupsData.hpp"
#include "Scripts/Gameplay/Moving/MovingUtils.hpp"
#include "Scripts/Gameplay/Solver/WinSearch.hpp"
#include "Scripts/Services/Levels/DataHelper.hpp"
#include "Scripts/Services/Levels/Manifest.hpp"
#include "Utilities/EncryptionUtils.hpp"

#include <gmock/gmock.h>

#include <numeric>

namespace Corvanne::Pimbrel {

using namespace Gameplay;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// Numbers count from 1, so the entry at index 0 of a manifest belongs to Level_1.json.
static std::string LevelPath(const std::string& tag, int number)
{
    return "Levels/" + tag + "/Level_" + std::to_string(number) + ".json";
}

template <class T>
static T Read(const std::string& path)
{
    return DataHelper::DeserializeFromJson<T>(Assets::Text(path), path);
}

// A level in play, from its first moment.
struct Board {
    // Always seeded with 1, so that the coordinates used below mean the same on each run.
    MergesGame Game{1};

    Board(const std::string& tag, int number)
    {
        Game.Initialize(std::make_shared<LevelData>(Read<LevelData>(LevelPath(tag, number))));
        Game.InitializeGame(true, false);
    }
    const Box& BoxOf(Coord cell) const { return Game.State()->BoxOf(cell); }
    // What a tap on the box of `cell` would lift, from the outermost tile inwards. It reads the
    // present state, so the answer changes after Play().
    std::vector<Coord> Run(Coord cell) const
    {
        return MovingUtils::GetSelectedCoords(BoxOf(cell), BoardReader(*Game.State()));
    }
    // Moves between whole boxes: the two cells only serve to find their anchors. An empty result
    // means that the move was not possible.
    std::optional<PlayedMove> Play(Coord from, Coord to)
    {
        return PlayMove(Game, Game.State(), {BoxOf(from).Anchor, BoxOf(to).Anchor});
    }
};

// Runs once per pack, with the pack's tag and its least number of levels as parameter. The
// manifest is read from `folder`, which is made from `tag`, so the three must stay in this order.
struct LevelPack : testing::TestWithParam<std::pair<const char*, int>> {
    std::string tag = GetParam().first;
    std::string folder = "Levels/" + tag + "/";
    Manifest manifest = Read<Manifest>(folder + "Manifest.json");
};

TEST_P(LevelPack, HoldsSoundLevelsThatCanBeWon)
{
    EXPECT_GE(static_cast<int>(manifest.Levels.size()), GetParam().second);
    for (std::size_t i = 0; i < manifest.Levels.size(); ++i) {
        auto path = LevelPath(tag, static_cast<int>(i) + 1);
        SCOPED_TRACE(path);
        // Ties the manifest to the exact text of the file. Whoever edits a level has to renew its
        // hash too.
        EXPECT_EQ(Utilities::EncryptionUtils::CalculateMd5Hash(Assets::Text(path)), manifest.Levels[i].Hash);
        auto level = std::make_shared<LevelData>(Read<LevelData>(path));
        // Faults end the test at once, because the search below needs a sound level.
        ASSERT_THAT(LevelValidator::FindFaults(*level), IsEmpty());
        auto found = WinSearch::Search(level, 1);
        EXPECT_EQ(found.Answer, WinSearch::Answer::Winnable);
        // A level with negative `Moves` sets no limit. For the others, the winning way must not be
        // longer than the moves allowed.
        EXPECT_TRUE(level->Moves < 0 || static_cast<int>(found.Moves.size()) <= level->Moves);
    }
}

TEST_P(LevelPack, HasEveryLevelInOneOrder)
{
    auto groups = Read<LevelsGroupsData>(folder + tag + "_levels_groups.json");
    std::vector<int> levels;
    for (auto& [order, group] : groups.LevelsGroups)
        levels.insert(levels.end(), group.GroupData.begin(), group.GroupData.end());
    // Comparing the sorted numbers with 1 to N finds gaps, repeats and strangers at once. For N =
    // 3, {1, 1, 2, 3} fails just as {2, 3} does.
    std::ranges::sort(levels);
    std::vector<int> all(manifest.Levels.size());
    std::iota(all.begin(), all.end(), 1);
    EXPECT_EQ(levels, all);
}

// The last argument names each test after its pack instead of its index.
INSTANTIATE_TEST_SUITE_P(All, LevelPack,
                         testing::Values(std::pair("common", 60), std::pair("repeat", 45),
                                         std::pair("daily_challenge", 62 * 3)),
                         [](auto& info) { return std::string(info.param.first); });

TEST(TaughtLevels, FirstMoveGoesEitherWay)
{
    Board board("common", 1);
    EXPECT_THAT(board.Run({0, 0}), ElementsAre(Coord{0, 2}, Coord{0, 3}));
    EXPECT_THAT(board.Run({2, 0}), ElementsAre(Coord{2, 2}, Coord{2, 3}));
    EXPECT_THAT(board.Game.State()->Boxes(), SizeIs(2));
    // Two boxes hold all the sweets, so one move in either direction wins. The second direction
    // starts from a new board, as the first has already been won.
    EXPECT_TRUE((board.Play({2, 2}, {0, 0})->IsWin));
    EXPECT_TRUE((Board("common", 1).Play({0, 2}, {2, 0})->IsWin));
}

TEST(TaughtLevels, SecondMoveClearsTheThirdBox)
{
    Board board("common", 2);
    // Only {0, 6} can be lifted at first. It completes the box at {2, 5}, whose cell is then
    // inactive, and uncovers the pair at {0, 7} and {0, 8} for the last move.
    EXPECT_THAT(board.Run({0, 8}), ElementsAre(Coord{0, 6}));
    ASSERT_TRUE((board.Play({0, 6}, {2, 5})));
    EXPECT_FALSE(((*board.Game.State())[{2, 5}].IsActive));
    EXPECT_THAT(board.Run({0, 8}), ElementsAre(Coord{0, 7}, Coord{0, 8}));
    EXPECT_THAT(board.Run({1, 3}), ElementsAre(Coord{1, 2}, Coord{1, 3}));
    EXPECT_TRUE((board.Play({0, 7}, {1, 0})->IsWin));
}

TEST(TaughtLevels, LockedBoxStandsWhereTheHandPoints)
{
    Board board("common", 7);
    // The whole box has to be locked, not only the cell that is named here.
    for (auto at : board.BoxOf({4, 1}).Cells)
        EXPECT_EQ((*board.Game.State())[at].CellType, CellType::AdditionalBox);
}

TEST(TaughtLevels, BuriedTileCanHop)
{
    Board board("common", 8);
    auto& state = *board.Game.State();
    BoardReader reader(state);
    // The outermost tile of the box differs from the one at {2, 3}, which shows that the latter is
    // covered.
    EXPECT_NE(state[board.Run({2, 3}).front()].CellType, (state[{2, 3}].CellType)) << "nothing lies on the tile";
    Coord picked[] = {{2, 3}};
    // A covered tile may be shifted to {2, 6}, and the check after this one makes sure that the
    // slot is also the first to be filled in its box.
    EXPECT_THAT(MovingUtils::GetAvailableCellsForShifting(picked, state, {}, reader), Contains(Coord{2, 6}));
    EXPECT_EQ(MovingUtils::GetEmptyCells(board.BoxOf({2, 6}), false, reader).front(), (Coord{2, 6}));
}

} // namespace Corvanne::Pimbrel

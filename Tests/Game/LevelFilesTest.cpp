// Looks at every level that the game ships: whether its file is sound, whether it can be won, and whether the boards
// that teach the game fit what the tutorials show on them.
#include "Engine/Assets/Assets.hpp"
#include "Game/Levels/DataHelper.hpp"
#include "Game/Levels/Manifest.hpp"
#include "Rules/Levels/LevelValidator.hpp"
#include "Rules/Levels/LevelsGroupsData.hpp"
#include "Rules/Moving/MovingUtils.hpp"
#include "Rules/Solver/WinSearch.hpp"
#include "Tests/Rules/Boards.hpp"
#include "Utilities/EncryptionUtils.hpp"
#include "Utilities/ListExtensions.hpp"

#include <gmock/gmock.h>

#include <numeric>
#include <set>

namespace Corvanne::Pimbrel {

using namespace Gameplay;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// Level numbers start at 1 while the manifest's list starts at 0, so loops over the manifest pass
// i + 1. Number 1 of "common" gives "Levels/common/Level_1.json".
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
    // The fixed seed gives each Board the same start, so tests can name cells by their
    // coordinates.
    MergesGame Game{1};

    Board(const std::string& tag, int number)
    {
        Game.Initialize(std::make_shared<LevelData>(Read<LevelData>(LevelPath(tag, number))));
        Game.InitializeGame(true, false);
    }
    const Box& BoxOf(Coord cell) const { return Game.State()->BoxOf(cell); }
    // The cells that would be lifted from the box that holds `cell`, outermost first. Which cell
    // of the box is named makes no difference.
    std::vector<Coord> Run(Coord cell) const
    {
        return MovingUtils::GetSelectedCoords(BoxOf(cell), BoardReader(*Game.State()));
    }
    // Both cells are turned into the anchors of their boxes, so a caller may name whichever cell
    // of a box is handy. The result is empty if there was no such move, and tests that read IsWin
    // straight from it count on the move being possible.
    std::optional<PlayedMove> Play(Coord from, Coord to)
    {
        return PlayMove(Game, Game.State(), {BoxOf(from).Anchor, BoxOf(to).Anchor});
    }
};

// The parameter holds the folder's tag and the least number of levels it must have. The members
// build on each other from top to bottom, so their order matters: tag, then folder, then manifest.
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
        // The hash is taken over the file's text as it stands, so even a change of blanks in a
        // level needs a new hash in the manifest.
        EXPECT_EQ(Utilities::EncryptionUtils::CalculateMd5Hash(Assets::Text(path)), manifest.Levels[i].Hash);
        auto level = std::make_shared<LevelData>(Read<LevelData>(path));
        // The test stops here at a faulty level, since a search for a win on it would tell
        // nothing.
        ASSERT_THAT(LevelValidator::FindFaults(*level), IsEmpty());
        auto found = WinSearch::Search(level, 1);
        EXPECT_EQ(found.Answer, WinSearch::Answer::Winnable);
        // Negative `Moves` means that there is no limit to compare with. Otherwise the way that
        // was found must fit into it: with a limit of 10, a win in 10 moves passes and one in 11
        // does not.
        EXPECT_TRUE(level->Moves < 0 || static_cast<int>(found.Moves.size()) <= level->Moves);
    }
}

TEST_P(LevelPack, ShowsNoTwoLikeBoardsInARow)
{
    using Outline = std::vector<std::vector<std::pair<bool, CellOffset>>>;
    // Only shapes are compared: for each cell, whether it is void and where its box lies. Two
    // neighbours that differ in nothing but their sweets therefore count as alike. The list starts
    // empty, so the first level is compared with a board without columns.
    Outline previous;
    for (std::size_t i = 0; i < manifest.Levels.size(); ++i) {
        Outline outline;
        auto path = LevelPath(tag, static_cast<int>(i) + 1);
        for (auto& column : Read<LevelData>(path).InitialValues->Cells)
            for (outline.emplace_back(); auto& cell : column)
                outline.back().emplace_back(cell.IsVoid(), cell.BoxCell);
        EXPECT_NE(outline, previous) << path;
        previous = std::move(outline);
    }
}

TEST_P(LevelPack, HasEveryLevelInOneOrder)
{
    auto groups = Read<LevelsGroupsData>(folder + tag + "_levels_groups.json");
    std::vector<int> levels;
    for (auto& [order, group] : groups.LevelsGroups)
        levels.insert(levels.end(), group.GroupData.begin(), group.GroupData.end());
    // Sorted, the numbers of all orders must read 1, 2, 3 and so on up to the number of levels.
    // With three levels, {1, 3} lacks one, {1, 2, 2, 3} has one twice and {1, 2, 4} names one that
    // isn't there.
    std::ranges::sort(levels);
    std::vector<int> all(manifest.Levels.size());
    std::iota(all.begin(), all.end(), 1);
    EXPECT_EQ(levels, all);
}

// A robot that moves whatever can be moved, until the board is won or called lost.
//
// ROBOT_GAMES=50 plays each level more often than the tests do.
struct Robot {
    // Game and robot draw from separate generators with the same seed, so the seed printed by a
    // failed test is enough to repeat its game.
    MergesGame Game;
    Utilities::Random Random;
    ContinueGameState Verdict;

    Robot(std::shared_ptr<const LevelData> level, std::uint64_t seed) : Game(seed), Random(seed)
    {
        Game.Initialize(std::move(level));
        Verdict = Game.InitializeGame(true, true);
    }

    // Lists each pair of different boxes where the outermost run of one can go to the other,
    // wholly or in part. Boxes are told apart by address. A plan that moves no cell is left out,
    // or the robot could spend its turns on nothing.
    static std::vector<DropPlan> FindMoves(const MergesState& state)
    {
        BoardReader board(state);
        std::vector<DropPlan> moves;
        for (auto& from : state.Boxes())
            if (auto run = MovingUtils::GetSelectedCoords(from, board); !run.empty())
                for (auto& to : state.Boxes())
                    if (auto move = &from == &to ? std::nullopt : MovingUtils::TryApplyCells(run, to, false, board);
                        move && !move->MoveCells.empty())
                        moves.push_back(*move);
        return moves;
    }

    // Whether the board is called lost before the robot tires.
    bool Loses()
    {
        // A board still going on after 300 turns counts as not lost, which keeps a robot that
        // shifts tiles to and fro from running forever.
        for (int turn = 0; turn < 300 && Verdict == ContinueGameState::Continue; ++turn) {
            // There must be a move to choose here, as a verdict of Continue promises one.
            auto move = Utilities::GetRandom(FindMoves(*Game.State()), Random).value();
            Verdict = Game.MoveCells(move.MoveCells, move.RevertCells, true);
        }
        return Verdict != ContinueGameState::Continue && Verdict != ContinueGameState::Win;
    }
    void Revive()
    {
        // The verdict has to be asked for anew after the shuffle. With the old one, Loses() would
        // skip its loop and report the same loss again.
        Game.Shuffle();
        Verdict = Game.TryContinueGame(true);
    }

    // The board's boxes in whatever places. Ovens keep theirs, since each bakes its own tiles.
    static Boxes Contents(const MergesState& state)
    {
        Boxes boxes;
        for (auto& box : state.Boxes()) {
            auto& text = boxes.emplace_back();
            for (auto at : box.Cells)
                text += DrawCell(state[at]);
            if (state[box.Anchor].IsSpawner())
                text += ToText(box.Anchor);
        }
        // Sorting makes the order of boxes irrelevant: "AB", "C" and "C", "AB" become the same
        // key. CanWin() relies on this to visit far fewer boards.
        std::ranges::sort(boxes);
        return boxes;
    }

    // Tries every row of moves, without the short cuts of the solver that the game asks.
    bool CanWin() const
    {
        std::vector<StatePtr> open{Game.State()};
        // A depth-first search with `open` as its stack. Contents are noted when a state is
        // pushed, not when it is taken, so no arrangement is stacked twice and the search comes to
        // an end.
        for (std::set seen{Contents(*Game.State())}; !open.empty();) {
            auto state = open.back();
            open.pop_back();
            for (auto& move : FindMoves(*state)) {
                // Each move is tried in a game of its own, so that the next one starts from
                // `state` again and the robot's own game stays untouched.
                MergesGame trial(0);
                trial.Initialize(state, Game.LevelData());
                if (trial.MoveCells(move.MoveCells, move.RevertCells, false) == ContinueGameState::Win)
                    return true;
                if (seen.insert(Contents(*trial.State())).second)
                    open.push_back(trial.State());
            }
        }
        return false;
    }
};

TEST_P(LevelPack, IsLostOnlyWhenNoWayIsLeftAndARevivedBoardCanBeWon)
{
    // Without the variable each level is played with seeds 2 and 1. Text that is not a number
    // counts as 0, which plays nothing and makes the count of losses at the end fail.
    auto wish = std::getenv("ROBOT_GAMES");
    int losses = 0;
    for (std::size_t i = 0; i < manifest.Levels.size(); ++i) {
        auto path = LevelPath(tag, static_cast<int>(i) + 1);
        auto level = std::make_shared<LevelData>(Read<LevelData>(path));
        for (int seed = wish ? std::atoi(wish) : 2; seed > 0; --seed) {
            Robot robot(level, static_cast<std::uint64_t>(seed));
            // A robot is revived up to three times, and each loss is counted along with its
            // revival. The limit is checked first, so no further game is played after the third.
            for (int revives = 0; revives < 3 && robot.Loses(); ++revives, ++losses) {
                // Drawn before the revival shuffles the board, because both messages below show
                // the lost position.
                auto lost = Draw(*robot.Game.State());
                ASSERT_FALSE(robot.CanWin()) << path << ", seed " << seed << ", " << testing::PrintToString(lost);
                robot.Revive();
                ASSERT_EQ(WinSearch::Foresee(robot.Game), WinSearch::Answer::Winnable)
                    << path << ", seed " << seed << ", revived from " << testing::PrintToString(lost);
            }
        }
    }
    // Guards the test itself: if robots hardly ever lost, the checks inside the loop would pass
    // without having been made.
    EXPECT_GT(losses, 20);
}

// The tag becomes the end of each test's name, so a single pack can be picked with a filter.
INSTANTIATE_TEST_SUITE_P(All, LevelPack,
                         testing::Values(std::pair("common", 300), std::pair("repeat", 45),
                                         std::pair("daily_challenge", 62 * 3)),
                         [](auto& info) { return std::string(info.param.first); });

TEST(TaughtLevels, FirstMoveGoesEitherWay)
{
    Board board("common", 1);
    EXPECT_THAT(board.Run({0, 0}), ElementsAre(Coord{0, 2}, Coord{0, 3}));
    EXPECT_THAT(board.Run({2, 0}), ElementsAre(Coord{2, 2}, Coord{2, 3}));
    EXPECT_THAT(board.Game.State()->Boxes(), SizeIs(2));
    // The inner parentheses keep the macro from splitting the braces at their commas. The winning
    // move uses the board up, so the opposite way needs a new one.
    EXPECT_TRUE((board.Play({2, 2}, {0, 0})->IsWin));
    EXPECT_TRUE((Board("common", 1).Play({0, 2}, {2, 0})->IsWin));
}

TEST(TaughtLevels, SecondMoveClearsTheThirdBox)
{
    Board board("common", 2);
    // At first one tile can be lifted here. Once it has gone to the third box, two alike lie open
    // at {0, 7} and {0, 8}, and they fit the pair in the second box for the win.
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
    for (auto at : board.BoxOf({4, 1}).Cells)
        EXPECT_EQ((*board.Game.State())[at].CellType, CellType::AdditionalBox);
}

TEST(TaughtLevels, BuriedTileCanHop)
{
    Board board("common", 8);
    auto& state = *board.Game.State();
    BoardReader reader(state);
    // What would be lifted first from this box is of another type than the tile at {2, 3}, so that
    // tile can't be reached by an ordinary move.
    EXPECT_NE(state[board.Run({2, 3}).front()].CellType, (state[{2, 3}].CellType)) << "nothing lies on the tile";
    Coord picked[] = {{2, 3}};
    EXPECT_THAT(MovingUtils::GetAvailableCellsForShifting(picked, state, {}, reader), Contains(Coord{2, 6}));
    // The target must also be the first slot its box would fill, or the tile would land elsewhere
    // than at {2, 6}.
    EXPECT_EQ(MovingUtils::GetEmptyCells(board.BoxOf({2, 6}), false, reader).front(), (Coord{2, 6}));
}

} // namespace Corvanne::Pimbrel

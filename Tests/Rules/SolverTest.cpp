/*
 * Sets AutoSolver and WinSearch against each other and against real play on seeded random boards,
 * then checks move listing and AutoSolver's counts on small fixed boards. A line found by
 * WinSearch is played in a TestGame, whose verdict must match both solvers. The dead end tests go
 * the other way: they take the game's own verdict and compare it with the moves that the moving
 * rules allow and with WinSearch.
 */
#include "Rules/Solver/AutoSolver.hpp"
#include "Rules/Solver/WinSearch.hpp"
#include "Tests/Rules/Boards.hpp"
#include "Utilities/ListExtensions.hpp"

namespace Corvanne::Gameplay {

// A small board with everything that can lie on tiles.
static Boxes RandomBoard(Utilities::Random& random)
{
    // Nine tiles fill the first three boxes, so the fourth is always "..." and holds the only
    // empty cells.
    std::string tiles = "AAABBBCCC";
    std::vector<char> shuffled(tiles.begin(), tiles.end());
    Utilities::Shuffle(shuffled, random);
    Boxes boxes;
    for (int box = 0; box < 4; ++box) {
        boxes.emplace_back();
        for (int i = 0; i < 3; ++i) {
            // A draw of 0 puts "?" before a tile unless it is the third of its box, and 1 puts "1"
            // before it. Empty cells take 9, which adds no sign and uses up no random number.
            auto cover = shuffled.empty() ? 9 : random.Next(10);
            boxes.back() += cover == 0 && i < 2 ? "?" : cover == 1 ? "1" : "";
            boxes.back() += shuffled.empty() ? '.' : shuffled.back();
            if (!shuffled.empty())
                shuffled.pop_back();
        }
    }
    return boxes;
}

TEST(Solvers, AgreeWhetherABoardCanBeWonAndTheirLinesHold)
{
    Utilities::Random random(3);
    int won = 0, lost = 0;
    for (int i = 0; i < 200; ++i) {
        auto boxes = RandomBoard(random);
        auto level = MakeLevel(boxes);
        AutoSolver solver(level, 100, 1);
        auto wins = solver.GetStates(SolveStepResult::Win);
        bool isWinnable = std::ranges::any_of(wins, [](auto& depth) { return !depth.second.empty(); });
        auto found = WinSearch::Search(level, 1);
        EXPECT_EQ(found.Answer, isWinnable ? WinSearch::Answer::Winnable : WinSearch::Answer::Hopeless)
            << testing::PrintToString(boxes);
        ++(isWinnable ? won : lost);

        // Each move overwrites the verdict, so the last one decides: it must win on a winnable
        // board, and a line that comes with a hopeless one must not end in a win.
        TestGame game(level);
        for (auto& move : found.Moves)
            game.Verdict =
                PlayMove(game, game.State(), move)->IsWin ? ContinueGameState::Win : ContinueGameState::Continue;
        EXPECT_EQ(game.Verdict == ContinueGameState::Win, isWinnable);
        for (auto& [depth, steps] : wins)
            for (auto step : steps)
                EXPECT_EQ(solver.StateOf(*step)->GetGridHash(), step->Hash);
    }
    // Agreement means little unless both kinds of board came up often enough.
    EXPECT_GT(won, 20);
    EXPECT_GT(lost, 20);
}

TEST(Solvers, TryEveryMoveFromTheSamePosition)
{
    TestGame game({"BA", "A.", "..."});
    std::vector<Boxes> boards;
    PlayAllMoves(game, game.State(), [&](const PlayedMove& played) {
        boards.push_back(Draw(*played.State));
        return true;
    });
    // The first box's A goes to the empty box or onto the other A, and the second box's A goes to
    // the empty box. The third board still begins with BA, so each move starts from the given
    // position and not from the board before.
    EXPECT_EQ(boards, (std::vector<Boxes>{{"B.", "A.", "A.."}, {"B.", "-A-A", "..."}, {"BA", "..", "A.."}}));
}

// The search for a dead end and the player's hand must not disagree about what can be moved.
TEST(DeadEnds, AreBoardsWithoutAMoveForTheHand)
{
    Utilities::Random random(4);
    std::map<ContinueGameState, int> verdicts;
    for (int i = 0; i < 2000; ++i) {
        auto boxes = RandomBoard(random);
        // Only the last box has any '.', and each becomes '#' two times in three, so about 8
        // boards in 27 keep no empty cell at all.
        for (auto& box : boxes)
            for (auto& sign : box)
                sign = sign == '.' && random.Next(3) > 0 ? '#' : sign;
        TestGame game(boxes);
        BoardReader board(*game.State());
        bool canMove = false, canMoveAll = false;
        for (auto& from : game.State()->Boxes())
            for (auto& to : game.State()->Boxes()) {
                auto run = MovingUtils::GetSelectedCoords(from, board);
                auto plan =
                    &from == &to || run.empty() ? std::nullopt : MovingUtils::TryApplyCells(run, to, false, board);
                canMove |= plan && !plan->MoveCells.empty();
                // A plan with RevertCells does not count here, so canMove without canMoveAll means
                // that every possible move sends some of its cells back.
                canMoveAll |= plan && !plan->MoveCells.empty() && plan->RevertCells.empty();
            }
        if (game.Verdict != ContinueGameState::Win)
            EXPECT_EQ(game.Verdict == ContinueGameState::FailByOutOfSpace, !canMove) << testing::PrintToString(boxes);
        // In that case moves exist, yet the game may still call the board lost, but only if
        // WinSearch finds no way to win it.
        if (canMove && !canMoveAll)
            EXPECT_EQ(game.Verdict == ContinueGameState::FailByLoop,
                      WinSearch::Search(game).Answer == WinSearch::Answer::Hopeless)
                << testing::PrintToString(boxes);
        ++verdicts[game.Verdict];
    }
    EXPECT_GE(verdicts.size(), 4U);
}

// Nobody forgives a game that calls a board lost while there is a way to win it.
TEST(DeadEnds, AreNeverBoardsThatCanBeWon)
{
    Utilities::Random random(5);
    int losses = 0;
    for (int i = 0; i < 1000; ++i) {
        TestGame game(RandomBoard(random));
        MergesGame trial(0);
        trial.Initialize(game.State(), game.LevelData());
        for (int turn = 0; turn < 40 && game.Verdict == ContinueGameState::Continue; ++turn) {
            std::vector<BoxMove> moves;
            PlayAllMoves(trial, game.State(), [&](const PlayedMove& played) {
                moves.push_back(played.Move);
                return true;
            });
            // Continue has to mean that at least one move exists, because any index into an empty
            // list would be out of range.
            auto move = moves[static_cast<std::size_t>(random.Next(static_cast<int>(moves.size())))];
            game.Play(move.From.X, move.To.X); // every box has a column of its own
        }
        if (game.Verdict == ContinueGameState::Continue || game.Verdict == ContinueGameState::Win)
            continue;
        ++losses;
        EXPECT_EQ(WinSearch::Search(game).Answer, WinSearch::Answer::Hopeless) << testing::PrintToString(game.Board());
    }
    EXPECT_GT(losses, 50);
}

TEST(AutoSolver, CountsPositionsOnWinningLinesOnceForEachWayOn)
{
    // The A must go first; then either B can go to the other.
    AutoSolver solver(MakeLevel({"BA", "A.", "B."}), 100, 1);
    EXPECT_EQ(solver.TotalProgress(), 3U);
    std::map<int, std::string> entries;
    // A depth with an empty list gets no key, and an entry with any result but Win would show as
    // an f.
    for (auto& [depth, list] : solver.CalcProbabilities())
        for (auto& entry : list)
            entries[depth] += entry.Result == SolveStepResult::Win ? 'w' : 'f';
    EXPECT_EQ(entries, (std::map<int, std::string>{{1, "wwww"}, {2, "ww"}}));

    EXPECT_EQ(AutoSolver(MakeLevel({"BA", "A.", "B."}), 1, 1).TotalProgress(), 1U);
    EXPECT_TRUE(AutoSolver(MakeLevel({"BA", "A.", "B."}), 100, 1, 2).IsCanceled());
    // The stop is requested before the solver is built, so no progress may be counted.
    std::stop_source end;
    end.request_stop();
    EXPECT_EQ(AutoSolver(MakeLevel({"BA", "A.", "B."}), 100, 1, 9, end.get_token()).TotalProgress(), 0U);
}

} // namespace Corvanne::Gameplay

/*
 * Looks for a win depth first, with a stack of its own instead of recursion. Each board on the
 * stack keeps its untried moves, and the moves in the result lead from one board to the next, so
 * they are one fewer than the boards. Foresee and the Search for a level set up a game of their
 * own and hand it to the main Search.
 */
#include "Rules/Solver/WinSearch.hpp"

#include <climits>
#include <unordered_set>

namespace Corvanne::Gameplay::WinSearch {

namespace {

// How far a board is sorted: packed tiles count most, then tiles that lie on their own kind; covers count against it.
int Promise(const MergesState& state)
{
    // Four inactive tiles of one kind without feats give 8 + 3 * 10 = 38: the first has nothing of
    // its kind below it.
    int promise = 0;
    for (auto& box : state.Boxes()) {
        auto below = CellType::None;
        for (auto at : box.Cells) {
            auto& cell = state[at];
            if (cell.IsTile())
                promise += (cell.IsActive ? 0 : 8) + (cell.CellType == below ? 2 : 0) - (cell.HasFeat() ? 3 : 0);
            below = cell.CellType;
        }
    }
    return promise;
}

// A move that waits to be followed. Random tiles fall the same way when it is played again.
struct Candidate {
    int promise;
    BoxMove move;
    Utilities::Random sequence;
};

struct Position {
    StatePtr state;
    std::vector<Candidate> moves; // the most promising last
};

} // namespace

Result Search(MergesGame& game, std::size_t budget)
{
    Result result;
    std::unordered_set<std::uint64_t> seen{game.State()->GetGridHash()};
    std::vector<Position> line;
    auto open = [&](StatePtr state) {
        auto& moves = line.emplace_back(state).moves;
        PlayAllMoves(game, state, [&](const PlayedMove& played) {
            ++result.Positions;
            // A win gets the highest value, so sorting puts it last, where it is taken first.
            if (seen.insert(played.State->GetGridHash()).second || played.IsWin)
                moves.push_back({played.IsWin ? INT_MAX : Promise(*played.State), played.Move, played.Sequence});
            return !played.IsWin;
        });
        std::ranges::sort(moves, {}, &Candidate::promise);
    };

    for (open(game.State()); !line.empty();) {
        auto& [state, moves] = line.back();
        if (moves.empty()) {
            // This board has no moves left, so the move that led to it goes too; the start has
            // none.
            line.pop_back();
            if (!result.Moves.empty())
                result.Moves.pop_back();
            continue;
        }
        // Copied because the pop destroys the original, and open may move the whole stack.
        auto next = moves.back();
        moves.pop_back();
        result.Moves.push_back(next.move);
        if (next.promise == INT_MAX) {
            result.Answer = Answer::Winnable;
            return result;
        }
        // Tested between boards only: at 1,990 of 2,000, a board with 30 moves still brings the
        // count to 2,020. The answer stays Unknown.
        if (result.Positions >= budget) {
            result.Moves.clear();
            return result;
        }
        game.Sequence = next.sequence;
        open(PlayMove(game, state, next.move)->State);
    }
    result.Answer = Answer::Hopeless;
    return result;
}

Answer Foresee(const MergesGame& game, std::size_t budget)
{
    MergesGame trial(0);
    trial.Initialize(game.State(), game.LevelData());
    trial.Sequence = game.Sequence;
    trial.TryCompleteBox(true);
    // Search notices only wins that a move brings, so a board that wins without one is caught
    // first.
    return trial.TryContinueGame(false) == ContinueGameState::Win ? Answer::Winnable : Search(trial, budget).Answer;
}

Result Search(std::shared_ptr<const LevelData> level, std::uint64_t seed, std::size_t budget)
{
    MergesGame game(seed);
    game.Initialize(std::move(level));
    if (game.InitializeGame(true, false) == ContinueGameState::Win)
        return {Answer::Winnable, {}, 1};
    return Search(game, budget);
}

} // namespace Corvanne::Gameplay::WinSearch

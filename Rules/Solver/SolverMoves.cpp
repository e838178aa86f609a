/*
 * Both entry points go through Drop, which sets the game to the given board, makes one planned
 * move by the game's rules and packs up the outcome, so a move starts from the board passed in and
 * not from where the game was left.
 */
#include "Rules/Solver/SolverMoves.hpp"

#include "Rules/Moving/MovingUtils.hpp"

namespace Corvanne::Gameplay {

namespace {

std::optional<PlayedMove> Drop(MergesGame& game, const StatePtr& state, const BoardReader& board, const Box& from,
                               std::span<const Coord> run, const Box& to)
{
    // Comparing addresses works because both boxes come from the same state's list.
    if (run.empty() || &from == &to)
        return std::nullopt;
    auto plan = MovingUtils::TryApplyCells(run, to, false, board);
    if (!plan || plan->MoveCells.empty())
        return std::nullopt;
    // Copied before the game is touched, since a replay has to start from this value.
    auto sequence = game.Sequence;
    game.Initialize(state, game.LevelData());
    auto verdict = game.MoveCells(plan->MoveCells, plan->RevertCells, false);
    return PlayedMove{{from.Anchor, to.Anchor}, sequence, game.State(), verdict == ContinueGameState::Win};
}

} // namespace

std::optional<PlayedMove> PlayMove(MergesGame& game, StatePtr state, BoxMove move)
{
    BoardReader board(*state);
    auto& from = state->GetBox(move.From);
    return Drop(game, state, board, from, MovingUtils::GetSelectedCoords(from, board), state->GetBox(move.To));
}

void PlayAllMoves(MergesGame& game, StatePtr state, const std::function<bool(PlayedMove)>& visit)
{
    BoardReader board(*state);
    for (auto& from : state->Boxes()) {
        // The run depends on the source box alone, so it serves for all targets.
        auto run = MovingUtils::GetSelectedCoords(from, board);
        for (auto& to : state->Boxes())
            if (auto played = Drop(game, state, board, from, run, to); played && !visit(std::move(*played)))
                return;
    }
}

} // namespace Corvanne::Gameplay

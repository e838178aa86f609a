/*
 * Searches a level breadth first and answers questions about the tree of positions that this
 * leaves behind. The constructor does the whole search: it sets up the game, keeps the start as
 * the root and lets Expand turn each layer of positions into the next. StateOf, GetStates and
 * CalcProbabilities then work from the finished tree. StateOf is const yet plays moves on the
 * shared game, so two calls on one solver must not overlap.
 */
#include "Rules/Solver/AutoSolver.hpp"

#include <ranges>

namespace Corvanne::Gameplay {

AutoSolver::AutoSolver(std::shared_ptr<const LevelData> level, int limit, std::uint64_t seed, std::size_t budget,
                       std::stop_token stop)
    : _game(seed), _budget(budget)
{
    _game.Initialize(std::move(level));
    _game.InitializeGame(true, false);
    _start = _game.State();
    // A deque leaves its elements in place when it grows at the end, so the Next and Previous
    // pointers into it stay valid.
    auto& root = _steps.emplace_back();
    root.Result = SolveStepResult::Continue;
    root.State = _start;
    root.Hash = _start->GetGridHash();
    _seen.insert(root.Hash);

    std::vector<SolverStepData*> current{&root};
    for (int depth = 0; depth < limit && !current.empty(); ++depth) {
        std::vector<SolverStepData*> next;
        for (auto step : current) {
            // Or-ing keeps an earlier end by budget in force; from then on Expand returns at once
            // and the loops run out.
            _isCanceled |= stop.stop_requested();
            Expand(*step, next);
        }
        current = std::move(next);
    }
}

void AutoSolver::Expand(SolverStepData& step, std::vector<SolverStepData*>& next)
{
    if (_isCanceled)
        return;
    // The node gives up its board here, which saves memory; StateOf can play it again.
    PlayAllMoves(_game, std::exchange(step.State, nullptr), [&](PlayedMove played) {
        ++_examined;
        auto hash = played.State->GetGridHash();
        // A known board is dropped, but a win gets its own node even if its hash was seen.
        if (!_seen.insert(hash).second && !played.IsWin)
            return true;
        auto& child = _steps.emplace_back();
        child.Result = played.IsWin ? SolveStepResult::Win : SolveStepResult::Continue;
        child.Previous = &step;
        child.Iterations = step.Iterations + 1;
        child.Hash = hash;
        child.Move = played.Move;
        child.Sequence = played.Sequence;
        step.Next.push_back(&child);
        if (!played.IsWin) {
            child.State = std::move(played.State);
            next.push_back(&child);
        }
        _isCanceled = TotalProgress() >= _budget;
        return !_isCanceled;
    });
}

StatePtr AutoSolver::StateOf(const SolverStepData& step) const
{
    std::vector<const SolverStepData*> line;
    auto known = &step;
    for (; !known->State && known->Previous; known = known->Previous)
        line.push_back(known);
    // Without a kept board the walk has ended at the root, whose board is _start.
    auto state = known->State ? known->State : _start;
    for (auto move : line | std::views::reverse) {
        _game.Sequence = move->Sequence;
        state = PlayMove(_game, state, move->Move)->State;
    }
    return state;
}

AutoSolver::StepsByDepth AutoSolver::GetStates(SolveStepResult type) const
{
    StepsByDepth states;
    std::vector<const SolverStepData*> open{&Root()};
    while (!open.empty()) {
        auto step = open.back();
        open.pop_back();
        // Looking up the depth before the test creates its list even if nothing there matches.
        auto& list = states[step->Iterations];
        if (step->Result == type)
            list.push_back(step);
        for (auto child : step->Next | std::views::reverse)
            open.push_back(child);
    }
    return states;
}

AutoSolver::EntriesByDepth AutoSolver::CalcProbabilities() const
{
    auto winnable = GetStates(SolveStepResult::Win), continuable = GetStates(SolveStepResult::Continue);
    int deepest = 0;
    for (auto& [depth, wins] : winnable)
        if (!wins.empty())
            deepest = depth;

    EntriesByDepth entries;
    std::map<int, std::unordered_set<std::uint64_t>> seen;
    // Depth 0 holds only the root, which is marked Continue, so 0 means that no win was found.
    if (deepest == 0)
        return entries;
    for (auto win : winnable[deepest]) {
        entries[deepest].push_back({win, SolveStepResult::Win});
        seen[deepest].insert(win->Hash);
    }
    // Backwards along the winning lines: a position counts once for each way on, and once more for each win next to it.
    for (int depth = deepest; depth > 1; --depth) {
        // If the only win W lies at depth 3 behind A and B, B is added twice, as parent of a win
        // and of an entry, and then A twice. With one other position at depth 1, the share there
        // is 2 of 3.
        auto addParent = [&](const SolverStepData* step) {
            entries[depth - 1].push_back({step->Previous, SolveStepResult::Win});
            seen[depth - 1].insert(step->Previous->Hash);
        };
        std::ranges::for_each(winnable[depth], addParent);
        std::ranges::for_each(entries[depth], addParent, &SolverEntry::Step);
    }
    // Forwards: what leads away from them, then every other position.
    auto addFail = [&](int depth, const SolverStepData* step) {
        if (seen[depth].insert(step->Hash).second)
            entries[depth].push_back({step, SolveStepResult::Fail});
    };
    // Entries added at one depth are visited on the next turn, so failures spread on to their own
    // children.
    for (int depth = 1; depth < deepest; ++depth)
        for (auto& entry : entries[depth])
            for (auto child : entry.Step->Next)
                addFail(depth + 1, child);
    for (int depth = 1; depth <= deepest; ++depth)
        for (auto step : continuable[depth])
            addFail(depth, step);
    return entries;
}

} // namespace Corvanne::Gameplay

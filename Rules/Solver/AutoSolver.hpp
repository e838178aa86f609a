#pragma once

#include "Rules/Solver/SolverMoves.hpp"

#include <deque>
#include <map>
#include <stop_token>
#include <unordered_set>
#include <vector>

namespace Corvanne::Gameplay {

enum class SolveStepResult { None, Continue, Fail, Win };

// A position that a line of moves leads to.
struct SolverStepData {
    SolveStepResult Result = SolveStepResult::None;
    std::vector<SolverStepData*> Next; // in the order in which they were found
    SolverStepData* Previous = nullptr;
    int Iterations = 0; // moves from the start
    std::uint64_t Hash = 0;

    // How the position came about. The board itself is kept only while its moves are still to be tried.
    BoxMove Move;
    Utilities::Random Sequence{0};
    StatePtr State;
};

// The statistics' view of a position: whether it lies on a winning line.
struct SolverEntry {
    const SolverStepData* Step;
    SolveStepResult Result;
};

// Plays every line of a level, depth by depth, with the game's own rules, and keeps each position the first time it is
// reached. It tells a designer whether a level can be won, in how many moves, and how easily one goes astray.
class AutoSolver {
public:
    using StepsByDepth = std::map<int, std::vector<const SolverStepData*>>;
    using EntriesByDepth = std::map<int, std::vector<SolverEntry>>;

    static constexpr std::size_t DefaultBudget = 1'000'000;

    // Follows lines of at most `limit` moves and stops when it has kept `budget` positions, or is asked to.
    AutoSolver(std::shared_ptr<const LevelData> level, int limit, std::uint64_t seed,
               std::size_t budget = DefaultBudget, std::stop_token stop = {});

    const SolverStepData& Root() const { return _steps.front(); }
    // Positions found, the start not counted.
    std::size_t TotalProgress() const { return _steps.size() - 1; }
    // Moves that were played for it, those that led to known positions included.
    std::size_t Examined() const { return _examined; }
    // Whether the search was ended, so that there may be more to find.
    bool IsCanceled() const { return _isCanceled; }
    // The board of a position, played again from the start if need be.
    StatePtr StateOf(const SolverStepData& step) const;

    // The positions with a result, by depth. Every depth that was reached has a list.
    StepsByDepth GetStates(SolveStepResult type) const;
    // For every depth up to that of the longest win: the share of entries marked Win is the chance to be on a winning
    // line.
    EntriesByDepth CalcProbabilities() const;

private:
    void Expand(SolverStepData& step, std::vector<SolverStepData*>& next);

    mutable MergesGame _game;
    std::deque<SolverStepData> _steps;
    std::unordered_set<std::uint64_t> _seen;
    StatePtr _start;
    std::size_t _budget, _examined = 0;
    bool _isCanceled = false;
};

} // namespace Corvanne::Gameplay

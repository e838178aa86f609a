/*
 * Condenses a finished solver into lists and counts that can be shown without searching again, and
 * keeps the solver itself.
 */
#include "LevelEditor/Solver/SolverReport.hpp"

#include <algorithm>

namespace Corvanne::LevelEditor {

// IsCutOff reads the member, as the parameter is moved from by then, so Solver must stay declared
// before it.
SolverReport::SolverReport(std::unique_ptr<const AutoSolver> solver, int limit)
    : Limit(limit), Solver(std::move(solver)), IsCutOff(!Solver->GetStates(SolveStepResult::Continue)[limit].empty())
{
    for (auto& [moves, wins] : Solver->GetStates(SolveStepResult::Win)) {
        if (!wins.empty())
            WinsByMoves[moves] = static_cast<int>(wins.size());
        Wins.insert(Wins.end(), wins.begin(), wins.end());
    }
    for (auto& [moves, entries] : Solver->CalcProbabilities()) {
        // 3 wins among 12 entries give a chance of 0.25.
        auto wins = std::ranges::count(entries, SolveStepResult::Win, &SolverEntry::Result);
        Chances[moves] = static_cast<float>(wins) / static_cast<float>(entries.size());
    }
}

} // namespace Corvanne::LevelEditor

#pragma once

#include "Rules/Solver/AutoSolver.hpp"

namespace Corvanne::LevelEditor {

using namespace Gameplay;

// What a solve has found. Some boards have more winning lines than a frame has time to count, so the solver's thread
// makes this, and also takes it away.
struct SolverReport {
    // The solver has followed lines of so many moves.
    SolverReport(std::unique_ptr<const AutoSolver> solver, int limit);

    int Limit;
    std::unique_ptr<const AutoSolver> Solver;
    std::vector<const SolverStepData*> Wins; // where each winning line ends, the shortest line first
    std::map<int, int> WinsByMoves;
    std::map<int, float> Chances; // to be on a winning line after so many moves
    bool IsCutOff;                // positions at the limit may lead on
};

} // namespace Corvanne::LevelEditor

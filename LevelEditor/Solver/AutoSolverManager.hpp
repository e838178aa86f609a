#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"
#include "LevelEditor/Rules.hpp"

#include <memory>

namespace Corvanne::LevelEditor {

class SolverResultPanel;

// Finds out whether a level can be won, one level at a time, while the editor lives on.
class AutoSolverManager final : public Object {
public:
    // Looks at lines of at most so many moves, then shows the result. Does nothing while another level is solved.
    void TrySolveLevel(const LevelData& levelData, int limit);
    bool IsSolving() const { return _isSolving; }

private:
    Task<> SolveAsync(std::shared_ptr<const LevelData> level, int limit);

    Need<SolverResultPanel> _solverResultPanel{this};
    bool _isSolving = false;
};

} // namespace Corvanne::LevelEditor

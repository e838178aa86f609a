#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"
#include "LevelEditor/Rules.hpp"

#include <memory>
#include <string>

namespace Corvanne::LevelEditor {

class SolverResultPanel;

// Finds out whether a level can be won, one level at a time, while the editor lives on.
class AutoSolverManager final : public Object {
public:
    // Looks at lines of at most so many moves, and of no more than the level allows, then shows the result under that
    // name. Does nothing while another level is solved.
    void TrySolveLevel(const LevelData& levelData, int limit, const std::string& name = {});
    bool IsSolving() const { return _isSolving; }

private:
    Task<> SolveAsync(std::shared_ptr<const LevelData> level, int limit, std::string name);

    Need<SolverResultPanel> _solverResultPanel{this};
    bool _isSolving = false;
};

} // namespace Corvanne::LevelEditor

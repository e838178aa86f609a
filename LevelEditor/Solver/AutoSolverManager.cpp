#include "LevelEditor/Solver/AutoSolverManager.hpp"

#include "Engine/Flows/Aside.hpp"
#include "Engine/Log.hpp"
#include "LevelEditor/Solver/SolverResultPanel.hpp"
#include "Rules/Solver/AutoSolver.hpp"

#include <fmt/format.h>

#include <chrono>

namespace Corvanne::LevelEditor {

void AutoSolverManager::TrySolveLevel(const LevelData& levelData, int limit, const std::string& name)
{
    if (levelData.Moves > 0)
        limit = std::min(limit, levelData.Moves);
    if (!_isSolving)
        Detach(SolveAsync(std::make_shared<const LevelData>(levelData), limit, name));
}

Task<> AutoSolverManager::SolveAsync(std::shared_ptr<const LevelData> level, int limit, std::string name)
{
    _isSolving = true;
    Subscription idle([this] { _isSolving = false; });
    Log::Info("Solving the board …");
    using Clock = std::chrono::steady_clock;
    auto start = Clock::now();
    auto seed = static_cast<std::uint64_t>(Utilities::Random::Fresh().Next());
    // The work may outlive this flow, when the window is closed meanwhile.
    auto result = std::make_shared<std::shared_ptr<AutoSolver>>();
    co_await Aside::Do([result, level, limit, seed] { *result = std::make_shared<AutoSolver>(level, limit, seed); });
    double seconds = std::chrono::duration<double>(Clock::now() - start).count();
    Log::Info(fmt::format("Solve time: {}", seconds));
    _solverResultPanel->Show(*result, level, seconds, limit, name);
}

} // namespace Corvanne::LevelEditor

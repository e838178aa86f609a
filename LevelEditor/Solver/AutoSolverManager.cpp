/*
 * Solves one level at a time away from the editor's own flow, then hands the report to the result
 * panel. A request made during a solve is dropped, not queued. Flow and work share the result and
 * a stop token, so either may end first.
 */
#include "LevelEditor/Solver/AutoSolverManager.hpp"

#include "Engine/Flows/Aside.hpp"
#include "Engine/Log.hpp"
#include "LevelEditor/Solver/SolverResultPanel.hpp"

#include <fmt/format.h>

#include <chrono>

namespace Corvanne::LevelEditor {

void AutoSolverManager::TrySolveLevel(const LevelData& levelData, int limit, const std::string& name)
{
    // A level with 0 moves sets no limit of its own: a limit of 30 stays 30 there, but becomes 12
    // for a level of 12 moves.
    if (levelData.Moves > 0)
        limit = std::min(limit, levelData.Moves);
    if (!_isSolving)
        Detach(SolveAsync(std::make_shared<const LevelData>(levelData), limit, name));
}

Task<> AutoSolverManager::SolveAsync(std::shared_ptr<const LevelData> level, int limit, std::string name)
{
    _isSolving = true;
    std::stop_source end;
    // Runs however the flow ends, so the flag cannot stay raised and a search still running is
    // told to stop.
    Subscription idle([this, end]() mutable {
        _isSolving = false;
        end.request_stop();
    });
    Log::Info("Solving the board …");
    auto seed = static_cast<std::uint64_t>(Utilities::Random::Fresh().Next());
    // The work outlives this flow by a moment when the window is closed meanwhile.
    struct Result {
        double Seconds = 0;
        std::shared_ptr<const SolverReport> Report;
    };
    auto result = std::make_shared<Result>();
    co_await Aside::Do([result, level, limit, seed, stop = end.get_token()] {
        using Clock = std::chrono::steady_clock;
        auto start = Clock::now();
        auto solver = std::make_unique<AutoSolver>(level, limit, seed, AutoSolver::DefaultBudget, stop);
        // The search has already run inside the constructor; after a stop it may be incomplete, so
        // no report is made.
        if (stop.stop_requested())
            return;
        result->Seconds = std::chrono::duration<double>(Clock::now() - start).count();
        result->Report = std::make_shared<SolverReport>(std::move(solver), limit);
    });
    Log::Info(fmt::format("Solve time: {}", result->Seconds));
    _solverResultPanel->Show(std::move(result->Report), level, result->Seconds, name);
}

} // namespace Corvanne::LevelEditor

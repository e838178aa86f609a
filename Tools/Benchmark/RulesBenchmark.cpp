// What players and designers wait for: a move with its verdict, and positions a second in the solver.
#include "Rules/Moving/MovingUtils.hpp"
#include "Rules/Solver/AutoSolver.hpp"
#include "Rules/Solver/WinSearch.hpp"

#include <benchmark/benchmark.h>

namespace Corvanne::Gameplay {

namespace {

// 12 boxes with 8 kinds of 6 tiles, all mixed, and ice on some of them.
std::shared_ptr<const LevelData> MakeLevel(int boxes = 12, int height = 6, int tiles = 48)
{
    auto level = std::make_shared<LevelData>();
    level->Columns = boxes;
    level->Rows = height;
    level->InitialValues.emplace();
    std::vector<CellType> kinds;
    for (int i = 0; i < tiles; ++i)
        kinds.push_back(static_cast<CellType>(11 + i / height));
    // The seed is fixed, so each call deals the same board, and two runs of the benchmark measure
    // the same work.
    Utilities::Random random(7);
    for (std::size_t i = kinds.size(); i > 1; --i)
        std::swap(kinds[i - 1], kinds[static_cast<std::size_t>(random.Next(static_cast<int>(i)))]);
    for (int x = 0; x < boxes; ++x) {
        auto& column = level->InitialValues->Cells.emplace_back();
        for (int y = 0; y < height; ++y) {
            CellData cell{.CellType = CellType::Empty, .BoxCell = {0, static_cast<std::int16_t>(height - 1 - y)}};
            // Rounds up: (48 + 11) / 12 = 4 tiles for each box, so y from 2 to 5 gets tiles while
            // y 0 and 1 stay empty. If the tiles don't divide evenly, the last boxes go short,
            // which is why kinds may run out here.
            if (height - y <= (tiles + boxes - 1) / boxes && !kinds.empty()) {
                cell.CellType = kinds.back();
                cell.CellDurability = 1;
                kinds.pop_back();
            }
            column.push_back(cell);
        }
    }
    return level;
}

// One move with everything that follows from it and the search for a loss.
void MoveWithVerdict(benchmark::State& run)
{
    MergesGame game(1);
    game.Initialize(MakeLevel());
    game.InitializeGame(true, true);
    auto start = game.State();
    BoardReader board(*start);
    // The plans are worked out before the timed loop, so that finding them doesn't count. At least
    // one must be found, as the loop takes its index modulo their number.
    std::vector<DropPlan> plans;
    for (auto& from : start->Boxes())
        for (auto& to : start->Boxes())
            if (auto tiles = MovingUtils::GetSelectedCoords(from, board); &from != &to && !tiles.empty())
                if (auto plan = MovingUtils::TryApplyCells(tiles, to, false, board); plan && !plan->MoveCells.empty())
                    plans.push_back(*plan);
    std::size_t i = 0;
    for (auto iteration : run) {
        auto& plan = plans[i++ % plans.size()];
        // Each plan was made for the start, so the game has to go back there before every move;
        // that return is part of the measured time.
        game.Initialize(start, game.LevelData());
        benchmark::DoNotOptimize(game.MoveCells(plan.MoveCells, plan.RevertCells, true));
    }
}
BENCHMARK(MoveWithVerdict)->Unit(benchmark::kMicrosecond);

void SolverPositions(benchmark::State& run)
{
    double examined = 0, kept = 0;
    for (auto iteration : run) {
        // The board is made anew within the measured loop, and the counts are read as soon as the
        // solver is constructed.
        AutoSolver solver(MakeLevel(), 100, 1, 100'000);
        examined += static_cast<double>(solver.Examined());
        kept += static_cast<double>(solver.TotalProgress());
    }
    // kIsRate divides the sum over all iterations by the elapsed time, which gives positions a
    // second.
    run.counters["examined"] = benchmark::Counter(examined, benchmark::Counter::kIsRate);
    run.counters["kept"] = benchmark::Counter(kept, benchmark::Counter::kIsRate);
}
BENCHMARK(SolverPositions)->Unit(benchmark::kMillisecond);

void SearchForAWin(benchmark::State& run)
{
    double positions = 0;
    for (auto iteration : run)
        positions += static_cast<double>(WinSearch::Search(MakeLevel(), 1).Positions);
    run.counters["positions"] = benchmark::Counter(positions, benchmark::Counter::kIsRate);
}
BENCHMARK(SearchForAWin)->Unit(benchmark::kMillisecond);

} // namespace

} // namespace Corvanne::Gameplay

BENCHMARK_MAIN();

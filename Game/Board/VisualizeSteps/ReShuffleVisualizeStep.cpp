/*
 * Replaces the shuffled tiles by new views and flies them from their old places to their new ones.
 * All old views go first, then the new ones are spawned at their targets and set back to the
 * start. Apply lasts for the whole flight, and afterwards each view is handed to its box.
 */
#include "Game/Board/VisualizeSteps/ReShuffleVisualizeStep.hpp"

#include "Engine/Time.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxObject.hpp"
#include "Game/Board/CellsContainer.hpp"
#include "Game/Board/IMergesSession.hpp"
#include "Game/Board/Moving/MovingController.hpp"
#include "Game/Configs/MergesConfig.hpp"

namespace Corvanne::Pimbrel {

Task<> ReShuffleVisualizeStep::Apply()
{
    struct Flight {
        Handle<CellObject> Cell;
        Coord Target;
        Vector3 Start, End;
    };
    auto& cells = Board.CellsContainer();
    // Needs a loop of its own: one tile's target may be another's origin, and removing there later
    // would take away a new view.
    for (auto& report : Step->ShuffledCells) {
        Board.MovingController().Terminate(report.Move.From);
        cells.Remove(Handle<CellObject>(cells.TryGetValue(report.Move.From)));
    }
    std::vector<Flight> flights;
    for (auto& [move, cell, skinOfLevel] : Step->ShuffledCells) {
        // The rules know the pictures of the level; this try may have drawn others.
        auto& view = *cells.Spawn(cell, Board.Session().GetSkinType(cell.CellType), move.To);
        auto end = view.GetNode().WorldPosition();
        flights.emplace_back(view, move.To, Board.BoardSettings().GetItemPosition(move.From), end);
        view.GetNode().SetWorldPosition(flights.back().Start);
        view.IncSortingOrder();
    }

    // Serves as a duration, so a greater value makes the flight slower.
    float duration = Board.MergesConfig().ShuffleSpeed;
    for (float passed = 0; !flights.empty() && passed < duration;) {
        if (!co_await TryNextFrame(CancellationToken))
            co_return;
        passed += Time::Delta();
        // With a duration of 0.5, a view is at 0.4 of its way after 0.2; the last frame overshoots
        // and sets the exact end. Views that vanished on the way are skipped.
        for (auto& [view, target, start, end] : flights)
            if (view)
                view->GetNode().SetWorldPosition(passed < duration ? Lerp(start, end, passed / duration) : end);
    }
    for (auto& flight : flights)
        if (auto view = flight.Cell.Get()) {
            view->DecSortingOrder();
            // BoxCell is the offset from the tile's coordinate to that of its box.
            auto& box = Board.BoardSettings().GetBox(flight.Target + view->Info().BoxCell);
            box.PlaceItem(view->GetNode(), flight.Target);
        }
}

} // namespace Corvanne::Pimbrel

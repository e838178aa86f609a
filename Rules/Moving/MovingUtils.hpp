#pragma once

#include "Rules/State/MergesState.hpp"
#include "Rules/State/Move.hpp"

#include <functional>
#include <optional>
#include <span>
#include <vector>

namespace Corvanne::Gameplay {

// How the rules of moving see a board. On its own a state is enough; the board's views replace single members, because
// they may lag behind the state and hold tiles that are still in flight.
struct BoardReader {
    explicit BoardReader(const MergesState& state);

    std::function<const MergesCell&(Coord)> GetCell;
    std::function<bool(Coord)> CanSelect; // the tile may be lifted
    std::function<bool(Coord)> CanApply;  // tiles may be dropped onto the cell; unset: always
};

// What becomes of a run of tiles that is dropped on a box.
struct DropPlan {
    std::vector<Move> MoveCells;
    std::vector<Coord> RevertCells; // tiles that find no place and stay where they are
    std::vector<Coord> EmptyCells;  // the free slots, the deepest first; a locked slot that may be bought stands last
    bool NeedAdditionalBox = false; // a tile lands in that locked slot, so it has to be bought first
};

// Which tiles a touch lifts and where they land: the rules that the player's hand, the tutorials and the solver share.
namespace MovingUtils {

bool CanSelectCell(const MergesCell& cell);

// The tiles that a touch on a box lifts, the one at the open end first.
std::vector<Coord> GetSelectedCoords(const Box& box, const BoardReader& board);

// Whether a box has neither free nor locked slots.
bool IsBoxFull(const Box& box, const BoardReader& board);

// The free slots at the open end of a box, the deepest first. With canAdditionalBox the innermost locked slot follows.
std::vector<Coord> GetEmptyCells(const Box& box, bool canAdditionalBox, const BoardReader& board);

// Whether a box accepts tiles of a kind. A full box with a matching tile at its open end does, though nothing fits.
bool CanApplyCells(CellType kind, const Box& box, const BoardReader& board);

// Plans the drop of a lifted run (open end first) on a box; nothing when the box refuses it.
std::optional<DropPlan> TryApplyCells(std::span<const Coord> run, const Box& target, bool canAdditionalBox,
                                      const BoardReader& board);

// The cells of a box that belong to the same tile as the given one, from the open end: two for a two-cell tile.
std::vector<Coord> GetCompoundCoords(Coord cell, const Box& box, const BoardReader& board);

// Every cell of every box where the shift booster could put a picked tile. `additionalBoxes` are the anchors of the
// boxes that can grow; those that are locked altogether are offered as well.
std::vector<Coord> GetAvailableCellsForShifting(std::span<const Coord> tile, const MergesState& state,
                                                std::span<const Coord> additionalBoxes, const BoardReader& board);

// Which tile of a run goes into which free slot, by their places in the two lists.
struct SlotPlan {
    std::vector<std::pair<int, int>> Moves;
    std::vector<int> Staying;
};
// `isPart` marks the second cells of two-cell tiles, which travel with the root that follows them. `slotPlaces` tells
// where in its box each free slot lies: a two-cell tile needs two neighbours.
SlotPlan AssignSlots(const std::vector<bool>& isPart, std::span<const int> slotPlaces);

} // namespace MovingUtils

} // namespace Corvanne::Gameplay

/*
 * Carries tiles between boxes on a copy of the board, as a real move, as a trial or backwards for
 * undo. Cells are read from the unchanged initial board and written to the draft. The pairs
 * collected on the way are what a save keeps and what undo walks.
 */
#include "Rules/Steps/MoveCellsStep.hpp"

#include "Rules/Cells/CellUtilities.hpp"
#include "Rules/State/StateJson.hpp"

#include <ranges>

namespace Corvanne::Gameplay {

namespace {

// Carries the tile at `from` to `to`. Obstacles and everything else that belongs to the places stay there.
CellPair Carry(const MergesState& initial, MergesState& final, Coord from, Coord to)
{
    auto& source = initial[from];
    auto& target = initial[to];
    final[from] = CellUtilities::ChangeCell(source, MergesCell::Empty);

    auto sourceDirection = initial.GetBoxDirection(from + source.BoxCell);
    auto targetDirection = initial.GetBoxDirection(to + target.BoxCell);
    // Starting from the target cell keeps what is not overwritten below, such as its BoxCell.
    auto moved = target;
    moved.CellType = source.CellType;
    moved.CellDurability = source.CellDurability;
    moved.FeatDurability = source.FeatDurability;
    moved.CellDirection = targetDirection;
    // The offset to the tile's root cell turns with the box, or the halves of a two-cell tile
    // would lose each other between boxes that face differently.
    moved.ParentCell = Rotate(source.ParentCell, sourceDirection, targetDirection);
    final[to] = moved;
    return {{from, final[from]}, {to, moved}};
}

} // namespace

std::shared_ptr<MoveCellsStep> MoveCellsStep::CalculateStep(StatePtr state, std::span<const Move> moves)
{
    auto step = std::make_shared<MoveCellsStep>(std::move(state));
    step->ApplyCells.reserve(moves.size());
    // Later moves are written first, so an earlier one may end where a later one starts. Without
    // moves, Final stays Initial.
    for (auto& move : moves | std::views::reverse)
        step->ApplyCells.push_back(Carry(*step->Initial, step->Change(), move.From, move.To));
    return step;
}

std::shared_ptr<LevelCheckMoveCellsStep> LevelCheckMoveCellsStep::CalculateStep(StatePtr state,
                                                                                std::span<const Move> moves)
{
    auto move = MoveCellsStep::CalculateStep(std::move(state), moves);
    auto step = std::make_shared<LevelCheckMoveCellsStep>(move->Initial);
    // Final is set without a draft, so calling Change on this step would start again from Initial.
    step->Final = move->Final;
    step->ApplyCells = std::move(move->ApplyCells);
    return step;
}

void MoveCellsStep::Write(Utilities::Json& json, Utilities::JsonWriter& writer) const
{
    json["ApplyCells"] = writer.Write(ApplyCells);
}

void MoveCellsStep::Read(const Utilities::Json& json, Utilities::JsonReader& reader)
{
    if (auto cells = json.find("ApplyCells"); cells != json.end())
        reader.ReadAt("ApplyCells", *cells, ApplyCells);
}

StepPtr MoveCellsStep::Inverse(StatePtr state) const
{
    auto step = std::make_shared<InvertedMoveCellsStep>(std::move(state));
    // Only the coordinates of the pairs count; the tiles are taken from the given board as they
    // are now.
    for (auto& [from, to] : ApplyCells)
        step->ApplyCells.push_back(Carry(*step->Initial, step->Change(), to.Coord, from.Coord));
    return step;
}

} // namespace Corvanne::Gameplay

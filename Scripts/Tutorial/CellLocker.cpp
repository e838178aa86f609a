/*
 * Holds the player to the cells of a mask by setting flags on the views, those on the board now
 * and those created while the mask lasts.
 */
#include "Scripts/Tutorial/CellLocker.hpp"

#include "Scripts/Session/View/CellsContainer.hpp"

namespace Corvanne::Pimbrel {

void CellLocker::ApplyMask(TutorialConfig::Cells cells)
{
    _cells = std::move(cells);
    _newViews = _cellsContainer->OnItemCreated().Subscribe([this](CellObject& view) { Mask(view); });
    for (auto view : _cellsContainer->Items())
        Mask(*view);
}

void CellLocker::ClearMask()
{
    if (!IsLocked())
        return;
    // Also turns IsLocked to false, as it only looks at this subscription.
    _newViews = {};
    for (auto view : _cellsContainer->Items())
        view->Locked = view->CanTarget = false;
}

void CellLocker::Mask(CellObject& view) const
{
    auto coord = (*_cellsContainer)[view];
    auto open = std::ranges::find_if(_cells, [&](auto& cell) { return cell && cell->first == coord; });
    // A cell that the mask does not list gets the default flags.
    auto flags = open == _cells.end() ? TutorialCellFlags{} : (*open)->second;
    view.CanTarget = flags.Visible;
    view.Locked = !flags.Toucheble;
}

} // namespace Corvanne::Pimbrel

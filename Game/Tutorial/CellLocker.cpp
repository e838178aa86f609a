/*
 * Keeps the list of open cells and carries it over to the views of cells and boxes. ApplyMask
 * marks the present views and subscribes to new ones, so that tiles created later get the same
 * marks. That subscription is also the sign that the board is locked, so ClearMask drops it.
 */
#include "Game/Tutorial/CellLocker.hpp"

#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxController.hpp"
#include "Game/Board/CellsContainer.hpp"
#include "Game/Tutorial/BackgroundMaskController.hpp"
#include "Rules/MergesGame.hpp"

namespace Corvanne::Pimbrel {

void CellLocker::ApplyMask(TutorialConfig::Cells cells, bool useMask)
{
    // Stored before anything is marked, because Mask and MaskBoxes read their flags from here.
    _cells = std::move(cells);
    _isDark = useMask;
    _isDark ? _background->Show() : _background->Hide();
    _newViews = _cellsContainer->OnItemCreated().Subscribe([this](CellObject& view) { Mask(view); });
    for (auto view : _cellsContainer->Items())
        Mask(*view);
    MaskBoxes();
}

void CellLocker::ClearMask()
{
    if (!IsLocked())
        return;
    _newViews = {};
    // Emptied before MaskBoxes runs below: _isDark keeps its value, so the boxes are judged by
    // this list alone.
    _cells.clear();
    if (!_boardSettings->IsAlive())
        return; // the whole scene is gone
    _background->Hide();
    for (auto view : _cellsContainer->Items()) {
        view->Locked = view->CanTarget = false;
        view->ClearMask();
    }
    MaskBoxes();
}

TutorialCellFlags CellLocker::FlagsOf(Utilities::Coord coord) const
{
    // Empty entries are skipped, and if a cell is listed twice the first entry counts.
    auto open = std::ranges::find_if(_cells, [&](auto& cell) { return cell && cell->first == coord; });
    return open == _cells.end() ? TutorialCellFlags{} : (*open)->second;
}

void CellLocker::Mask(CellObject& view) const
{
    auto flags = FlagsOf((*_cellsContainer)[view]);
    view.CanTarget = flags.Visible;
    view.Locked = !flags.Toucheble;
    view.ClearMask();
    if (_isDark && flags.Visible)
        view.ApplyMask(MaskOrder);
}

void CellLocker::MaskBoxes() const
{
    auto& boxes = _boardSettings->BoxController();
    auto isVisible = [this](auto coord) { return FlagsOf(coord).Visible; };
    for (auto& [anchor, box] : boxes.GetCompletedBoxes())
        box->ClearMask();
    for (auto& [anchor, box] : boxes.GetUncompletedBoxes()) {
        box->ClearMask();
        // One hidden cell is enough to leave the box below the darkening: with three of four cells
        // visible it is not lifted.
        if (_isDark && std::ranges::all_of(_game->State()->GetBox(anchor).Cells, isVisible))
            box->ApplyMask(MaskOrder);
    }
}

} // namespace Corvanne::Pimbrel

/*
 * Lights up the tile that the player holds and the places open to it, for as long as that same
 * tile stays picked. The pick is remembered at the start and compared again later, so dropping it
 * or picking another tile ends the tip.
 */
#include "Game/Tutorial/FailShiftTip.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Game/Board/Input/CellInputOperationController.hpp"
#include "Game/Board/Moving/ShiftManager.hpp"
#include "Game/Services/ScreenWatch.hpp"
#include "Game/Tutorial/CellLocker.hpp"

namespace Corvanne::Pimbrel {

Task<> FailShiftTip::Play()
{
    auto picked = _operations->TryGetLastSelectedCell();
    if (!picked)
        co_return; // it was not even taken, and the player has been told why
    auto token = Token();
    auto isPicked = [=, this] { return _operations->TryGetLastSelectedCell() == picked; };
    co_await WaitForTurn();
    // The turn may come late, and the tile may have been put down by then.
    if (!isPicked())
        co_return;
    Shown.Add([this] { Locker->ClearMask(); });
    Locker->ApplyMask(GetAvailableCells(*picked), true);
    co_await WaitWhile(isPicked, token);
}

TutorialConfig::Cells FailShiftTip::GetAvailableCells(Utilities::Coord picked) const
{
    constexpr TutorialCellFlags open{.Visible = true, .Toucheble = true};
    auto tile = _shiftManager->GetTile(picked);
    TutorialConfig::Cells cells;
    // The tile's own cells are listed too, otherwise the mask would lock the very tile to be
    // moved.
    for (auto at : tile)
        cells.push_back({{at, open}});
    for (auto at : _shiftManager->GetAvailableCells(tile))
        cells.push_back({{at, open}});
    return cells;
}

} // namespace Corvanne::Pimbrel

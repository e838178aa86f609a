/*
 * Turns touches into picks and has ShiftManager carry them out on the board. A press stores
 * _currentItem, entering and leaving views sets _targetItem, and the release starts EndPressing,
 * which decides between tap and drag, waits for the manager and records the picks. _isReleasing
 * blocks further presses, drags and releases during that wait.
 */
#include "Game/Board/Input/CellInputOperationController.hpp"

#include "Core/Base/Device/VibrationService.hpp"
#include "Game/Board/CameraController.hpp"
#include "Game/Board/CellsContainer.hpp"
#include "Game/Board/Moving/ShiftManager.hpp"

namespace Corvanne::Pimbrel {

void CellInputOperationController::TryRevertCurrentOperation()
{
    _currentItem = _targetItem = nullptr;
    if (!Data)
        return;
    _shiftManager->TryRevertOperation();
    if (auto last = TryGetLastSelectedCell())
        RemoveCell(*last);
    _shiftManager->TryCancel();
}

// A view may be one part of a larger tile: at [3:4] with a ParentCell of [-1:0] it gives [2:4].
Coord CellInputOperationController::RootOf(const CellObject& cell) const
{
    return (*_cellsContainer)[cell] + cell.Info().ParentCell;
}

// ---- Touches

void CellInputOperationController::OnStartPressing(CellObject& cell)
{
    if (!Data || _isReleasing || cell.IsHolding)
        return;
    if (cell.Locked && (_shiftManager->State() != MovingState::Selected || !cell.CanTarget))
        return;
    _currentItem = cell;
    _targetItem = nullptr; // a tile that is let go where it was taken stays picked
    _vibrationService->PerformHaptic(Core::HapticType::LightImpact);
}

void CellInputOperationController::OnCellEnter(CellObject& cell)
{
    if (_currentItem && cell.TakesTiles() && !_shiftManager->IsSelected(cell))
        _targetItem = cell;
}

void CellInputOperationController::OnCellExit(CellObject& cell)
{
    if (_currentItem && !_shiftManager->IsSelected(cell))
        _targetItem = nullptr;
}

void CellInputOperationController::OnDrag(CellObject&, PointerEvent& pointer)
{
    // With two expected, 2 - 0 > 1 lets a tile be dragged before the first pick; after it, only
    // the picked one may be.
    if (!Data || _isReleasing || !_currentItem || !Data->CanDrag(RootOf(*_currentItem)))
        return;
    if (!_shiftManager->TryDragItem(_currentItem,
                                    _cameraController->Camera().ScreenToWorld(pointer.ScreenPosition).Flat()))
        _currentItem = _targetItem = nullptr;
}

void CellInputOperationController::OnEndPressing(CellObject& cell, bool canAdditionalBox)
{
    if (Data && !_isReleasing && _currentItem)
        Detach(EndPressing(cell, canAdditionalBox));
}

Task<> CellInputOperationController::EndPressing(Handle<CellObject> cell, bool canAdditionalBox)
{
    _isReleasing = true;
    Subscription end([this] { _isReleasing = false; });
    // Kept to notice after the wait that the operation was closed or replaced; holding it also
    // keeps its address from being reused.
    auto data = Data;
    bool isDrag = _shiftManager->State() == MovingState::Drag;
    auto last = TryGetLastSelectedCell();
    auto target = isDrag ? _targetItem : cell;
    // Coordinates are taken now, because the views may be gone after the wait.
    auto picked = RootOf(isDrag ? *_currentItem : *cell);
    auto place = target ? std::optional(RootOf(*target)) : std::nullopt;
    _currentItem = _targetItem = nullptr;

    if (!isDrag && last == picked) { // tapped again: it goes back
        TryRevertCurrentOperation();
        co_return;
    }
    // The source counts as picked even if the drop fails. With two expected, a good drop adds
    // source and place and finishes; a failed one leaves 1 of 2.
    if (isDrag)
        AddCell(picked);
    bool isDone = isDrag ? co_await _shiftManager->TryApplyItem(target, canAdditionalBox)
                         : co_await _shiftManager->TrySelectItem(cell, canAdditionalBox);
    if (data != Data)
        co_return; // the booster was put away meanwhile
    if (isDone)
        AddCell(*place);
    else if (auto source = TryGetLastSelectedCell())
        _shiftManager->SelectItem((*_cellsContainer)[*source]); // to be put elsewhere

    TryFinish();
}

} // namespace Corvanne::Pimbrel

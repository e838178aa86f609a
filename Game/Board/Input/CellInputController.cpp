/*
 * Routes pointer events of cell views to one of two handlers: the pick operation while a booster
 * waits for cells, otherwise normal moving. Events go through CanPerformAction, which drops them
 * unless a press by pointer 0 has been accepted and the board is free. _isTouching carries that
 * acceptance from press to release. Events of box slots are translated into the cell at the slot
 * and take the same path, except for a selected slot, which goes straight to the pick operation.
 */
#include "Game/Board/Input/CellInputController.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxController.hpp"
#include "Game/Board/CellsContainer.hpp"
#include "Game/Board/Input/CellInputOperationController.hpp"
#include "Game/Board/Input/InputManager.hpp"
#include "Game/Board/Input/InputMovingController.hpp"

namespace Corvanne::Pimbrel {

void CellInputController::Initialize()
{
    _subscriptions += _cellsContainer->OnItemCreated().Subscribe([this](CellObject& cell) { Listen(cell); });
    auto& boxes = _boardSettings->BoxController();
    _subscriptions += boxes.OnTargetBox().Subscribe(
        [this](Coord slot, PointerEvent& pointer) { Target(slot, pointer, &ICellInput::OnCellEnter); });
    _subscriptions += boxes.OnUnTargetBox().Subscribe(
        [this](Coord slot, PointerEvent& pointer) { Target(slot, pointer, &ICellInput::OnCellExit); });
    _subscriptions += boxes.OnSelectBox().Subscribe([this](Coord slot, PointerEvent&) { Detach(SelectSlot(slot)); });
}

void CellInputController::Listen(CellObject& cell)
{
    // ItemContainer::Spawn raises OnItemCreated each time it shows a view, so a reused view is
    // listened to again; subscriptions tied to its return don't pile up.
    auto& ends = cell.UntilReturned();
    ends += cell.OnPointerDownEvent().Subscribe([this](auto& cell, auto& pointer) { OnStartPressing(cell, pointer); });
    ends += cell.OnPointerUpEvent().Subscribe([this](auto& cell, auto& pointer) { OnEndPressing(cell, pointer); });
    ends += cell.OnPointerEnterEvent().Subscribe(
        [this](auto& cell, auto& pointer) { Pass(cell, pointer, &ICellInput::OnCellEnter); });
    ends += cell.OnPointerExitEvent().Subscribe(
        [this](auto& cell, auto& pointer) { Pass(cell, pointer, &ICellInput::OnCellExit); });
    ends += cell.OnDragEvent().Subscribe([this](auto& cell, auto& pointer) {
        if (CanPerformAction(pointer))
            Active().OnDrag(cell, pointer);
    });
}

ICellInput& CellInputController::Active() const
{
    return _inputManager->IsOperation() ? static_cast<ICellInput&>(*_operationController) : *_movingController;
}

// More than a question: when the board is blocked it also takes back the latest pick, puts lifted
// tiles back and ends the touch.
bool CellInputController::CanPerformAction(const PointerEvent& pointer)
{
    if (!_isTouching || pointer.PointerId != 0)
        return false;
    if (_inputManager->CanPerformActions())
        return true;
    // The board has something to show or to say: the hand lets go.
    _operationController->TryRevertCurrentOperation();
    _movingController->TryCancelCurrentOperation();
    // The rest of this press fails the first test, so the cancelling isn't repeated with each
    // movement.
    _isTouching = false;
    return false;
}

void CellInputController::OnStartPressing(CellObject& cell, const PointerEvent& pointer)
{
    if (pointer.PointerId != 0)
        return;
    // Set before CanPerformAction, which reads it; a hasty press leaves it false, so its drag and
    // release are ignored too.
    _isTouching = !IsHasty(cell, pointer); // the release of an earlier press may have been lost with its view
    if (CanPerformAction(pointer))
        Active().OnStartPressing(cell);
}

bool CellInputController::IsHasty(const CellObject& cell, const PointerEvent& pointer) const
{
    return !_inputManager->IsOperation() && !_movingController->HoldsTiles() &&
           !_boardSettings->BoxController().AllowsTap(cell, pointer);
}

void CellInputController::OnEndPressing(CellObject& cell, const PointerEvent& pointer)
{
    if (!CanPerformAction(pointer))
        return;
    _isTouching = false;
    Active().OnEndPressing(cell, true);
}

void CellInputController::Pass(CellObject& cell, const PointerEvent& pointer, Handler handler)
{
    if (CanPerformAction(pointer))
        (Active().*handler)(cell);
}

void CellInputController::Target(Coord slot, const PointerEvent& pointer, Handler handler)
{
    auto cell = _cellsContainer->TryGetValue(slot);
    if (cell && !_boardSettings->IsAdditionalBoxLocked())
        Pass(*cell, pointer, handler);
}

Task<> CellInputController::SelectSlot(Coord slot)
{
    // The tile that a booster has picked goes into the slot that was bought for it.
    if (_boardSettings->IsAdditionalBoxLocked() || !co_await _boardSettings->BoxController().WaitIncreaseBox() ||
        !co_await TryWaitUntil([this] { return _inputManager->CanPerformActions(); }, _subscriptions.Token()))
        co_return;
    // Looked up after the waits, since the view at the slot and the operation may have changed
    // meanwhile.
    auto cell = _cellsContainer->TryGetValue(slot);
    if (cell && _operationController->SelectedCount > 0) {
        _operationController->OnStartPressing(*cell);
        // False, as the wait above has already dealt with the slot.
        _operationController->OnEndPressing(*cell, false);
    }
}

} // namespace Corvanne::Pimbrel

/*
 * Drives MovingManager from the touches of one finger. A press stores _currentItem, moving over
 * views keeps the target up to date, drags are passed on as world positions, and the release
 * starts EndPressing, which drops a dragged tile or treats the touch as a tap. The manager's
 * state, not a flag here, tells the two apart.
 */
#include "Game/Board/Input/InputMovingController.hpp"

#include "Core/Base/Device/VibrationService.hpp"
#include "Engine/Time.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxController.hpp"
#include "Game/Board/CameraController.hpp"
#include "Game/Board/Cells/CellObject.hpp"
#include "Game/Board/Moving/MovingManager.hpp"

namespace Corvanne::Pimbrel {

bool InputMovingController::HoldsTiles() const { return _movingManager->State() == MovingState::Selected; }

void InputMovingController::OnStartPressing(CellObject& cell)
{
    if (_isReleasing || cell.IsHolding || !_boardSettings->BoxController().IsBoxVisible(&cell))
        return;
    // What a tutorial has locked may still take tiles.
    if (cell.Locked && (_movingManager->State() != MovingState::Selected || !cell.CanTarget))
        return;
    _currentItem = cell;
    // The pressed view is the first target, so _targetedTime starts with the press.
    Target(cell);
    _vibrationService->PerformHaptic(Core::HapticType::LightImpact);
}

void InputMovingController::Target(CellObject& cell)
{
    _targetItem = _lastTargetItem = cell;
    _targetedTime = Time::UnscaledNow();
}

void InputMovingController::OnCellEnter(CellObject& cell)
{
    if (_currentItem && cell.TakesTiles() && !_movingManager->IsSelected(cell))
        Target(cell);
}

void InputMovingController::OnCellExit(CellObject& cell)
{
    // _lastTargetItem stays, for DropTarget to fall back on.
    if (_currentItem && !_movingManager->IsSelected(cell))
        _targetItem = nullptr;
}

void InputMovingController::OnDrag(CellObject&, PointerEvent& pointer)
{
    if (!_currentItem || _isReleasing)
        return;
    auto finger = _cameraController->Camera().ScreenToWorld(pointer.ScreenPosition).Flat();
    if (!_movingManager->TryDragItem(_currentItem, finger))
        _currentItem = nullptr; // the box refuses once, not with every movement
}

void InputMovingController::OnEndPressing(CellObject& cell, bool canAdditionalBox)
{
    if (_isReleasing || !_currentItem)
        return;
    if (_currentItem == &cell)
        Detach(EndPressing(cell, canAdditionalBox));
    else
        _currentItem = nullptr;
}

// Time counts from entering a view, not from leaving it: entered at 10.00 and left, it still takes
// a release at 10.05, but not one at 10.15.
CellObject* InputMovingController::DropTarget() const
{
    if (_targetItem)
        return _targetItem;
    // A quick hand lets go a little too late.
    return Time::UnscaledNow() - _targetedTime < HoldTargetedTime ? _lastTargetItem.Get() : nullptr;
}

Task<> InputMovingController::EndPressing(Handle<CellObject> cell, bool canAdditionalBox)
{
    _isReleasing = true;
    // Runs however the coroutine ends, so a failed drop can't leave input blocked.
    Subscription end([this] {
        _isReleasing = false;
        _currentItem = _targetItem = nullptr;
    });
    // DropTarget is evaluated before the wait, so it reflects the moment of release.
    if (_movingManager->State() == MovingState::Drag)
        co_await _movingManager->TryApplyItem(DropTarget(), canAdditionalBox);
    else
        co_await _movingManager->TrySelectItem(cell, canAdditionalBox);
    if (_movingManager->State() == MovingState::None)
        _movingManager->TryCancel(); // whatever was not moved goes back
}

void InputMovingController::TryCancelCurrentOperation()
{
    _movingManager->TryCancel();
    // Without _currentItem the rest of the press is ignored by OnDrag and OnEndPressing.
    _currentItem = _targetItem = nullptr;
}

} // namespace Corvanne::Pimbrel

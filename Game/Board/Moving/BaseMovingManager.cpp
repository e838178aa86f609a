/*
 * Follows one gesture at a time through _state: None, Selected after a tap, Drag while the finger
 * carries tiles. Lifting fills _selectedCells from _currentSelectedCell; a second tap or the end
 * of the drag leads to TryApplyCells. That asks MovingUtils for a plan, hands the moves to
 * ApplyCells and the rest to RevertCells, both supplied by derived classes. A drop may have to
 * wait for an additional box, and _drop tells it afterwards whether it was overtaken.
 */
#include "Game/Board/Moving/BaseMovingManager.hpp"

#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxController.hpp"
#include "Game/Board/IMergesSession.hpp"
#include "Game/Board/Moving/MovingController.hpp"
#include "Game/Board/Moving/MovingUtils.hpp"
#include "Game/Board/PimbrelSound.hpp"
#include "Rules/MergesGame.hpp"

namespace Corvanne::Pimbrel {

bool BaseMovingManager::IsSelected(const CellObject& cell) const
{
    return std::ranges::any_of(_selectedCells, [&](auto& selected) { return selected.Get() == &cell; });
}

bool BaseMovingManager::IsCellMoving(Coord coord) const { return MovingController->IsMoving(coord); }

// ---- Taps

Task<bool> BaseMovingManager::TrySelectItem(Handle<CellObject> cell, bool canAdditionalBox)
{
    switch (_state) {
    case MovingState::None:
        _currentSelectedCell = cell;
        return FinishedTask(TrySelectCells());
    case MovingState::Selected:
        // The drop is decided with an empty state, and TryApplyCells does not set it again; an
        // override can do so through SetState.
        _state = MovingState::None;
        return TryApplyCells(cell, canAdditionalBox);
    default:
        TryCancel();
        return FinishedTask(false);
    }
}

bool BaseMovingManager::TrySelectCells()
{
    auto cell = _currentSelectedCell;
    auto run = cell ? GetSelectedCells(*cell) : Cells();
    if (!run.empty()) {
        _state = MovingState::Selected;
        _selectedCells = std::move(run);
        BoardSettings->InvokeSound(PimbrelSound::Lift);
        // Not awaited, so the next tap can come while the tiles still rise.
        Detach(MovingController->SelectItems(GetMovingCells(_selectedCells)));
        _onSelect();
        return true;
    }
    _currentSelectedCell = nullptr;
    auto box = MovingUtils::TryGetBoxCoord(cell, *CellsContainer);
    if (box && cell->Info().CellType == Gameplay::CellType::AdditionalBox)
        // A box that is locked altogether opens from its closed end, wherever it is touched.
        BoardSettings->BoxController().TryIncreaseBox(*box);
    else if (box)
        ShowWrongAnim(*box);
    // False even when a box begins to open, since no tile was lifted.
    return false;
}

// ---- Dragging

bool BaseMovingManager::TryDragItem(CellObject* pressed, Vector2 finger)
{
    if (_state == MovingState::Drag) {
        MovingController->DragItems(finger);
        return true;
    }
    // Tiles lifted by a tap stay the chosen ones: after a tap on one box, a drag that starts on
    // another still carries those of the first.
    if (_state == MovingState::None)
        _currentSelectedCell = pressed;
    return TryDragCells(finger);
}

bool BaseMovingManager::TryDragCells(Vector2 finger)
{
    // In the Selected state the tap has already filled the selection and played the sound.
    if (_state == MovingState::None) {
        _selectedCells = _currentSelectedCell ? GetSelectedCells(*_currentSelectedCell) : Cells();
        if (_selectedCells.empty()) {
            if (auto box = MovingUtils::TryGetBoxCoord(_currentSelectedCell, *CellsContainer))
                ShowWrongAnim(*box);
            _currentSelectedCell = nullptr;
            return false;
        }
        BoardSettings->InvokeSound(PimbrelSound::Lift);
    }
    _state = MovingState::Drag;
    MovingController->SetupDrag(GetMovingCells(_selectedCells), finger);
    _onDrag();
    return true;
}

Task<bool> BaseMovingManager::TryApplyItem(Handle<CellObject> target, bool canAdditionalBox)
{
    if (_state != MovingState::Drag) {
        TryCancel();
        return FinishedTask(false);
    }
    _state = MovingState::None;
    // Leaves the views where the finger is, so that the flights of the drop start from there.
    MovingController->ReleaseDrag();
    return TryApplyCells(target, canAdditionalBox);
}

// ---- The drop

Task<bool> BaseMovingManager::TryApplyCells(Handle<CellObject> cell, bool canAdditionalBox)
{
    // A ticket for this drop. If it is 5 and TryCancel raises _drop to 6 during the wait below,
    // this drop gives up and leaves the tiles alone.
    int drop = ++_drop;
    _wereRefused = false;
    auto& boxes = BoardSettings->BoxController();
    auto source = MovingUtils::TryGetBoxCoord(_currentSelectedCell, *CellsContainer);
    std::vector<Coord> run;
    // Tiles whose view is gone or no longer has a coordinate are left out; the others keep their
    // order.
    for (auto& selected : _selectedCells)
        if (auto coord = selected ? CellsContainer->TryGetCoord(*selected) : std::nullopt)
            run.push_back(*coord);
    if (!source || run.empty() || !boxes.IsBoxVisible(cell)) {
        RevertCells(_selectedCells);
        co_return false;
    }
    auto target = *MovingUtils::TryGetBoxCoord(cell, *CellsContainer);
    if (source == target) {
        SelectCurrentBox(target);
        co_return false;
    }

    auto state = Game->State();
    auto board = MovingUtils::ReadBoard(*state, *CellsContainer);
    auto& box = state->GetBox(target);
    auto plan =
        MovingUtils::TryApplyCells(run, box, canAdditionalBox && !BoardSettings->IsAdditionalBoxLocked(), board);
    if (!plan) {
        Session->WrongMove(MovingUtils::IsBoxFull(box, board) ? WrongMoveType::Full : WrongMoveType::NotMatched);
        ShowWrongAnim(target);
        // Set before RevertCells, because FlyBack passes it on to choose between the put-back
        // sound and silence.
        _wereRefused = true;
        RevertCells(_selectedCells);
        co_return false;
    }
    bool needAdditionalBox = plan->NeedAdditionalBox;
    if (needAdditionalBox) {
        bool isBought = co_await boxes.TryIncreaseBox((*CellsContainer)[plan->EmptyCells.back()]);
        if (drop != _drop)
            co_return false; // meanwhile the tiles were put back, or dropped elsewhere
        // Planned again with the player's answer in place of the permission, so a refusal can
        // still move what fits without the additional box.
        plan = MovingUtils::TryApplyCells(run, box, isBought, board);
        if (!plan) { // the box has changed while the player was asked
            RevertCells(_selectedCells);
            co_return false;
        }
    }

    // The views are looked up before ApplyCells, which may change what stands at a coordinate.
    Cells reverted;
    for (auto coord : plan->RevertCells)
        reverted.push_back((*CellsContainer)[coord]);
    // Declining an additional box is no wrong move, so it shows no wrong animation. When three
    // tiles are dropped and one is in RevertCells, that one flies back, the other two move, and
    // the answer is true.
    _wereRefused = plan->MoveCells.empty() && !needAdditionalBox;
    RevertCells(reverted);
    if (!plan->MoveCells.empty()) {
        _selectedCells.clear();
        ApplyCells(plan->MoveCells, plan->RevertCells);
        co_return true;
    }
    if (_wereRefused)
        ShowWrongAnim(target);
    co_return false;
}

void BaseMovingManager::TryCancel()
{
    // Makes a waiting drop give up. This base version starts no flight: it ends the drag and
    // forgets the selection.
    ++_drop;
    _wereRefused = false;
    _state = MovingState::None;
    MovingController->ClearDragItems();
    _currentSelectedCell = nullptr;
    _selectedCells.clear();
}

void BaseMovingManager::ShowWrongAnim(Coord box) { MovingUtils::ShowWrongAnim(box, *BoardSettings); }

void BaseMovingManager::FlyBack(const Cells& cells, bool isRelease)
{
    auto items = GetMovingCells(cells);
    if (items.empty())
        return;
    // MoveItems reads the mark from the first item only, as the sound is played once for the whole
    // group.
    items.front().WasRefused = _wereRefused;
    Detach(MovingController->MoveItems(std::move(items), MovingType::Revert, isRelease));
}

MovingItems BaseMovingManager::GetMovingCells(const Cells& cells) const
{
    // Can be shorter than the input, even empty, since cells without a view or coordinate are
    // skipped.
    MovingItems items;
    for (auto& cell : cells)
        if (auto coord = cell ? CellsContainer->TryGetCoord(*cell) : std::nullopt)
            items.push_back({*coord, {cell}, Effects()});
    return items;
}

} // namespace Corvanne::Pimbrel

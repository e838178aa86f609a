/*
 * Guards play with a count of locks and the board's own state, and runs picks for boosters. A
 * request opens the tile and the obstacle operation side by side; whichever ends first decides the
 * result and the other is cancelled. A change of focus or pause cancels whatever is going on
 * unless FreezeFocus is set.
 */
#include "Game/Board/Input/InputManager.hpp"

#include "Engine/Application.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Game/Board/Input/FeatInputOperationController.hpp"
#include "Game/Board/Input/InputMovingController.hpp"
#include "Game/Board/MergesBoard.hpp"

namespace Corvanne::Pimbrel {

void InputManager::Initialize()
{
    // Whoever leaves the game or comes back has an empty hand.
    auto letGo = [this](bool) {
        if (!FreezeFocus)
            TryCancelCurrentOperation();
    };
    _subscriptions += Application::Focus().SubscribeChanges(letGo);
    _subscriptions += Application::Paused().SubscribeChanges(letGo);
}

bool InputManager::CanPerformActions() const { return *_otherLocks == 0 && !_board->Visualizing; }

Subscription InputManager::Lock()
{
    ++*_otherLocks;
    // Shares the counter rather than capturing this, so a lock may outlive the manager.
    return Subscription([locks = _otherLocks] { --*locks; });
}

bool InputManager::IsOperation() const { return _cellOperation->IsOperation || _featOperation->IsOperation; }

Task<std::vector<Coord>> InputManager::RequestOperation(int count, CellInputOperationController::Callback added,
                                                        CellInputOperationController::Callback removed)
{
    TryCancelCurrentOperation();
    auto cells = _cellOperation->RequestCells(count, added, removed);
    auto feats = _featOperation->RequestCells(count, added, removed);
    auto first = co_await WhenAny({Ignore(cells), Ignore(feats)}) == 0 ? cells : feats;
    TryCancelCurrentOperation(); // the other one
    // Already finished, so this only hands over its cells or its cancellation.
    co_return co_await first;
}

void InputManager::TryCancelCurrentOperation()
{
    _movingController->TryCancelCurrentOperation();
    _featOperation->TryCancelCurrentOperation();
    _cellOperation->TryCancelCurrentOperation();
}

} // namespace Corvanne::Pimbrel

/*
 * Decides whether the player may act on the board, and clears the hand before a new picking
 * operation starts. Actions need both a lock count of zero and a board that is not visualizing. A
 * change of focus or pause also cancels moves and picks.
 */
#include "Scripts/Session/Input/InputManager.hpp"

#include "Engine/Application.hpp"
#include "Scripts/Session/Input/InputMovingController.hpp"
#include "Scripts/Session/Merges/MergesBoard.hpp"

namespace Corvanne::Pimbrel {

void InputManager::Construct(MergesBoard& board, InputMovingController& movingController,
                             CellInputOperationController& operationController)
{
    _board = &board;
    _movingController = &movingController;
    _operationController = &operationController;
}

void InputManager::Initialize()
{
    // Whoever leaves the game or comes back has an empty hand.
    auto letGo = [this](bool) { TryCancelCurrentOperation(); };
    _subscriptions += Application::Focus().SubscribeChanges(letGo);
    _subscriptions += Application::Paused().SubscribeChanges(letGo);
}

bool InputManager::CanPerformActions() const { return *_otherLocks == 0 && !_board->Visualizing; }

Subscription InputManager::Lock()
{
    // Locks are counted so that they can overlap: with two held, ending one leaves 1 and the board
    // stays locked.
    ++*_otherLocks;
    // Captures the pointer to the count and not this, so ending a lock does not go through the
    // manager.
    return Subscription([locks = _otherLocks] { --*locks; });
}

Task<std::vector<Coord>> InputManager::RequestOperation(int count, CellInputOperationController::Callback added,
                                                        CellInputOperationController::Callback removed)
{
    // Has to come before the request, or it would cancel the new operation.
    TryCancelCurrentOperation();
    return _operationController->RequestCells(count, std::move(added), std::move(removed));
}

void InputManager::TryCancelCurrentOperation()
{
    _movingController->TryCancelCurrentOperation();
    _operationController->TryCancelCurrentOperation();
}

} // namespace Corvanne::Pimbrel

#pragma once

#include "Engine/Container/Container.hpp"
#include "Game/Board/Input/CellInputOperationController.hpp"

namespace Corvanne::Pimbrel {

class FeatInputOperationController;
class InputMovingController;
class MergesBoard;

// Decides whether the player may play: not while the board still shows what happened, nor while a tutorial or a popup
// holds a lock. Boosters that need a pick ask here.
class InputManager final : public Object, public IInitializable, public IDisposable {
public:
    bool FreezeFocus = false; // tiles stay in the hand when the player looks away

    void Initialize() override;
    void Dispose() override { _subscriptions.Clear(); }

    bool CanPerformActions() const;
    // Nothing can be played as long as one of these is held.
    Subscription Lock();

    // ---- Picks for boosters
    bool IsOperation() const;
    // Ends with the picked cells, either tiles or obstacles; cancelled when the booster is put away.
    Task<std::vector<Coord>> RequestOperation(int count, CellInputOperationController::Callback added = {},
                                              CellInputOperationController::Callback removed = {});
    // Puts back whatever is in the player's hand.
    void TryCancelCurrentOperation();

private:
    Need<MergesBoard> _board{this};
    Need<InputMovingController> _movingController{this};
    Need<CellInputOperationController> _cellOperation{this};
    Need<FeatInputOperationController> _featOperation{this};
    Disposables _subscriptions;
    std::shared_ptr<int> _otherLocks = std::make_shared<int>(0);
};

} // namespace Corvanne::Pimbrel

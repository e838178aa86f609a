/*
 * Lets obstacle views take part in picking: each view is listened to as it is created, and its
 * release toggles a pick if the board is free.
 */
#include "Game/Board/Input/FeatInputController.hpp"

#include "Game/Board/FeatsContainer.hpp"
#include "Game/Board/Input/FeatInputOperationController.hpp"
#include "Game/Board/Input/InputManager.hpp"
#include "Game/Board/Input/InputMovingController.hpp"

namespace Corvanne::Pimbrel {

void FeatInputController::Initialize()
{
    _subscriptions += _featsContainer->OnItemCreated().Subscribe([this](FeatObject& feat) { Listen(feat); });
}

void FeatInputController::Listen(FeatObject& feat)
{
    auto& ends = feat.UntilReturned();
    // Called for its effect alone: a press on a blocked board cancels at once, while the pick
    // itself waits for the release.
    ends += feat.OnPointerDownEvent().Subscribe([this](FeatObject&) { CanPerformAction(); });
    ends += feat.OnPointerUpEvent().Subscribe([this](FeatObject& feat) {
        if (CanPerformAction())
            _operationController->OnEndPressing(feat);
    });
}

bool FeatInputController::CanPerformAction()
{
    if (_inputManager->CanPerformActions())
        return true;
    // The board has something to show or to say: the booster is put away.
    _operationController->TryCancelCurrentOperation();
    // Tiles lifted in normal play go back as well.
    _movingController->TryCancelCurrentOperation();
    return false;
}

} // namespace Corvanne::Pimbrel

/*
 * Turns the release of a touch on an obstacle into a pick, as long as the input manager allows
 * actions. Views are listened to from the moment their container creates them.
 */
#include "Scripts/Session/Input/FeatInputController.hpp"

#include "Scripts/Session/Input/FeatInputOperationController.hpp"
#include "Scripts/Session/Input/InputManager.hpp"
#include "Scripts/Session/Input/InputMovingController.hpp"
#include "Scripts/Session/View/FeatsContainer.hpp"

namespace Corvanne::Pimbrel {

void FeatInputController::Initialize()
{
    _subscriptions += _featsContainer->OnItemCreated().Subscribe([this](FeatObject& feat) { Listen(feat); });
}

void FeatInputController::Listen(FeatObject& feat)
{
    // The view keeps these subscriptions, so they end with its use and not with this controller.
    auto& ends = feat.UntilReturned();
    // The answer is dropped on purpose: a press picks nothing, but on a locked board it already
    // cancels what is under way.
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
    _movingController->TryCancelCurrentOperation();
    return false;
}

} // namespace Corvanne::Pimbrel

#pragma once

#include "Engine/Container/Container.hpp"

namespace Corvanne::Pimbrel {

using namespace Engine;

class FeatInputOperationController;
class FeatObject;
class FeatsContainer;
class InputManager;
class InputMovingController;

// Listens to the views of obstacles that can be touched. They matter only while a booster asks for picks; an obstacle
// without a collider leaves its touches to the tile under it.
class FeatInputController final : public Object, public IInitializable, public IDisposable {
public:
    void Construct(InputManager& inputManager, InputMovingController& movingController,
                   FeatInputOperationController& operationController, FeatsContainer& featsContainer);
    void Initialize() override;
    void Dispose() override { _subscriptions.Clear(); }

private:
    void Listen(FeatObject& feat);
    bool CanPerformAction();

    InputManager* _inputManager = nullptr;
    InputMovingController* _movingController = nullptr;
    FeatInputOperationController* _operationController = nullptr;
    FeatsContainer* _featsContainer = nullptr;
    Disposables _subscriptions;
};

} // namespace Corvanne::Pimbrel

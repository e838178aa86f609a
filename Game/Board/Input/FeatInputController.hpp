#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Pimbrel {

class FeatInputOperationController;
class FeatObject;
class FeatsContainer;
class InputManager;
class InputMovingController;

// Listens to the views of obstacles that can be touched. They matter only while a booster asks for picks; an obstacle
// without a collider leaves its touches to the tile under it.
class FeatInputController final : public Object, public IInitializable, public IDisposable {
public:
    void Initialize() override;
    void Dispose() override { _subscriptions.Clear(); }

private:
    void Listen(FeatObject& feat);
    bool CanPerformAction();

    Need<InputManager> _inputManager{this};
    Need<InputMovingController> _movingController{this};
    Need<FeatInputOperationController> _operationController{this};
    Need<FeatsContainer> _featsContainer{this};
    Disposables _subscriptions;
};

} // namespace Corvanne::Pimbrel

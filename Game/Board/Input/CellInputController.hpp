#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Scene/Node.hpp"
#include "Utilities/Coord.hpp"

namespace Corvanne {
struct PointerEvent;
}

namespace Corvanne::Pimbrel {
using Utilities::Coord;

class BoardSettings;
class CellInputOperationController;
class CellObject;
class CellsContainer;
class InputManager;
class InputMovingController;
struct ICellInput;

// Listens to the views of all cells and passes on what the first finger does, while the player may play.
class CellInputController final : public Object, public IInitializable, public IDisposable {
public:
    void Initialize() override;
    void Dispose() override { _subscriptions.Clear(); }

private:
    using Handler = void (ICellInput::*)(CellObject&);

    void Listen(CellObject& cell);
    void OnStartPressing(CellObject& cell, const PointerEvent& pointer);
    void OnEndPressing(CellObject& cell, const PointerEvent& pointer);
    // Whether the press may cost a plate, but was too hasty for that.
    bool IsHasty(const CellObject& cell, const PointerEvent& pointer) const;
    // Passes an event on if it is that of the finger that plays.
    void Pass(CellObject& cell, const PointerEvent& pointer, Handler handler);
    bool CanPerformAction(const PointerEvent& pointer);
    // The add button of a locked slot stands for the slot.
    void Target(Coord slot, const PointerEvent& pointer, Handler handler);
    Task<> SelectSlot(Coord slot);
    ICellInput& Active() const;

    Need<InputManager> _inputManager{this};
    Need<InputMovingController> _movingController{this};
    Need<CellInputOperationController> _operationController{this};
    Need<CellsContainer> _cellsContainer{this};
    Need<BoardSettings> _boardSettings{this};

    Disposables _subscriptions;
    bool _isTouching = false; // the finger that plays is down
};

} // namespace Corvanne::Pimbrel

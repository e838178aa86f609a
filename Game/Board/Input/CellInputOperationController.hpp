#pragma once

#include "Engine/Scene/Node.hpp"
#include "Game/Board/Input/BaseInputOperationController.hpp"
#include "Game/Board/Input/ICellInput.hpp"

namespace Corvanne::Core {
class VibrationService;
}

namespace Corvanne::Pimbrel {

class CameraController;
class CellsContainer;
class ShiftManager;

// While a booster asks the player to pick cells, touches go here. The shift booster asks for two: the tile to take and
// the place to put it.
class CellInputOperationController final : public BaseInputOperationController, public ICellInput {
public:
    void TryRevertCurrentOperation() override;

    void OnStartPressing(CellObject& cell) override;
    void OnEndPressing(CellObject& cell, bool canAdditionalBox) override;
    void OnCellEnter(CellObject& cell) override;
    void OnCellExit(CellObject& cell) override;
    void OnDrag(CellObject& cell, PointerEvent& pointer) override;

private:
    Task<> EndPressing(Handle<CellObject> cell, bool canAdditionalBox);
    // The first cell of the tile that a view belongs to.
    Coord RootOf(const CellObject& cell) const;

    Need<CameraController> _cameraController{this};
    Need<Core::VibrationService> _vibrationService{this};
    Need<CellsContainer> _cellsContainer{this};
    Need<ShiftManager> _shiftManager{this};

    Handle<CellObject> _currentItem, _targetItem; // pressed, under the finger
    bool _isReleasing = false;                    // a drop is being decided
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Scene/Node.hpp"
#include "Game/Board/Input/ICellInput.hpp"

namespace Corvanne::Core {
class VibrationService;
}

namespace Corvanne::Pimbrel {

class BoardSettings;
class CameraController;
class MovingManager;

// Normal play: turns touches into taps, which lift and drop tiles, and drags, which carry them.
class InputMovingController final : public Object, public ICellInput {
public:
    static constexpr double HoldTargetedTime =
        0.1; // seconds for which a box counts as meant after the finger came to it

    CellObject* CurrentItem() const { return _currentItem; } // the pressed view
    bool HoldsTiles() const;
    // Puts lifted tiles back and forgets the press.
    void TryCancelCurrentOperation();

    void OnStartPressing(CellObject& cell) override;
    void OnEndPressing(CellObject& cell, bool canAdditionalBox) override;
    void OnCellEnter(CellObject& cell) override;
    void OnCellExit(CellObject& cell) override;
    void OnDrag(CellObject& cell, PointerEvent& pointer) override;

private:
    Task<> EndPressing(Handle<CellObject> cell, bool canAdditionalBox);
    void Target(CellObject& cell);
    CellObject* DropTarget() const;

    Need<CameraController> _cameraController{this};
    Need<Core::VibrationService> _vibrationService{this};
    Need<BoardSettings> _boardSettings{this};
    Need<MovingManager> _movingManager{this};

    Handle<CellObject> _currentItem, _lastTargetItem, _targetItem; // pressed, last under the finger, under it now
    double _targetedTime = 0;                                      // when the finger came to the last one
    bool _isReleasing = false;                                     // a drop waits for the purchase of a slot
};

} // namespace Corvanne::Pimbrel

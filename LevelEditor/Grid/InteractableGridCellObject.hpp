#pragma once

#include "Engine/Input/PointerEvent.hpp"
#include "Engine/Observables/Subject.hpp"
#include "LevelEditor/Rules.hpp"

namespace Corvanne::LevelEditor {

enum class DragState { None, Start, Continue, End };

struct DragInfo {
    DragState State = DragState::None;
    Vector2 ScreenPosition;
};

// Something on the grid that answers to the mouse: clicks with any button, and dragging with the left one. A press that
// became a drag isn't a click.
class InteractableGridCellObject : public Component,
                                   public IPointerDown,
                                   public IPointerUp,
                                   public IDrag,
                                   public IPointerClick {
public:
    const Subject<InteractableGridCellObject&, PointerButton>& ClickObservable() const { return _click; }
    const Subject<InteractableGridCellObject&, DragInfo>& DragObservable() const { return _drag; }

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;

protected:
    // Follows the pointer.
    virtual void Drag(const PointerEvent&) {}

private:
    Subject<InteractableGridCellObject&, PointerButton> _click;
    Subject<InteractableGridCellObject&, DragInfo> _drag;
    bool _isDrag = false;
};

// Turns the cell that it lies on.
class RotateButton final : public InteractableGridCellObject {};

// A place of the grid, where cells are dropped.
class GridCellObjectField final : public InteractableGridCellObject {
public:
    Coord Position;
};

} // namespace Corvanne::LevelEditor

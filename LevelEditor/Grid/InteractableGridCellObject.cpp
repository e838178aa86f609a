/*
 * Turns raw pointer events into click and drag signals that carry the object itself. A left press
 * publishes Start at once, so listeners may get a Start that no End follows.
 */
#include "LevelEditor/Grid/InteractableGridCellObject.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(RotateButton);
SCENE_COMPONENT(GridCellObjectField);

void InteractableGridCellObject::OnPointerDown(PointerEvent& event)
{
    if (event.Button == PointerButton::Left)
        _drag.Publish(*this, {DragState::Start, event.ScreenPosition});
}

void InteractableGridCellObject::OnDrag(PointerEvent& event)
{
    if (event.Button != PointerButton::Left)
        return;
    // Only movement makes a press a drag.
    _isDrag = true;
    _drag.Publish(*this, {DragState::Continue, event.ScreenPosition});
    Drag(event);
}

void InteractableGridCellObject::OnPointerUp(PointerEvent& event)
{
    // Clears the flag for the next press while testing it.
    if (std::exchange(_isDrag, false))
        _drag.Publish(*this, {DragState::End, event.ScreenPosition});
}

void InteractableGridCellObject::OnPointerClick(PointerEvent& event) { _click.Publish(*this, event.Button); }

} // namespace Corvanne::LevelEditor

#pragma once

#include "Core/App/TabBar/NavigatorInputDisabledDrags.hpp"
#include "Core/App/TabBar/TabBarInteractableElement.hpp"
#include "Engine/Input/PointerEvent.hpp"
#include "Engine/Observables/Subject.hpp"

namespace Corvanne::Core {

// Turns drags over the screens of a tab bar into moves of the tabs. A gesture counts if it begins more or less level.
class NavigatorInput final : public Component, public IPotentialDrag, public IBeginDrag, public IDrag, public IEndDrag {
public:
    static constexpr float AllowedDragAngle = 45;
    static constexpr float SwipeThreshold = 10; // canvas units in one frame

    float Scale = 1; // pixels of a canvas unit

    // Movements in pixels.
    const Subject<Vector2>& OnPositionChanged() const { return _positionChanged; }
    const Subject<Vector2>& OnSwiped() const { return _swiped; }
    const Subject<>& OnPointerDown() const { return _pointerDown; }
    const Subject<>& OnPointerUp() const { return _pointerUp; }

    TabBarInteractableElement& InteractableElement() { return _interactableElement; }
    void SetInteractable(bool isInteractable);
    void SetDisabledDragObjects(NavigatorInputDisabledDrags* drags) { _disabledDrags = drags; }

    void OnPotentialDrag(PointerEvent& event) override { _initialDragPosition = event.ScreenPosition; }
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

private:
    bool IsAllowed(const PointerEvent& event) const;

    Subject<Vector2> _positionChanged, _swiped;
    Subject<> _pointerDown, _pointerUp;
    TabBarInteractableElement _interactableElement;
    Subscription _interactableDisposable;
    Handle<NavigatorInputDisabledDrags> _disabledDrags;
    Vector2 _initialDragPosition;
    std::optional<bool> _isDragAllowed; // decided by the first movement of the gesture
};

} // namespace Corvanne::Core

#pragma once

#include "Engine/Input/PointerEvent.hpp"
#include "Engine/Observables/Subject.hpp"

namespace Corvanne::Pimbrel {

// Tells where on the screen a box was tapped.
class PimbrelBoxClicker final : public Component, public IPointerClick {
public:
    Subject<Vector2> OnBoxClicked; // pixels

    void OnPointerClick(PointerEvent& event) override { OnBoxClicked(event.ScreenPosition); }
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Engine/Input/PointerEvent.hpp"
#include "Engine/Observables/Subject.hpp"

namespace Corvanne::Pimbrel {

// Tells where on the screen a box was tapped.
class PimbrelBoxClicker final : public Component, public IPointerClick {
public:
    const Subject<Vector2>& OnBoxClicked() const { return _onBoxClicked; } // pixels

    void OnPointerClick(PointerEvent& event) override { _onBoxClicked(event.ScreenPosition); }

private:
    Subject<Vector2> _onBoxClicked;
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Engine/Input/PointerEvent.hpp"
#include "Engine/Observables/Subject.hpp"

namespace Corvanne::Pimbrel {

// Something over the board that takes its touches. A scene may bind one as
// "CurrentLock" and one as "NextLock".
class LockRaycaster final : public Component, public IPointerDown, public IPointerUp {
public:
    const Subject<PointerEvent&>& PointerDown() const { return _pointerDown; }
    const Subject<PointerEvent&>& PointerUp() const { return _pointerUp; }

    void OnPointerDown(PointerEvent& event) override { _pointerDown(event); }
    void OnPointerUp(PointerEvent& event) override { _pointerUp(event); }
    static void Describe(MemberTable&) {}

private:
    Subject<PointerEvent&> _pointerDown, _pointerUp;
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Engine/Observables/Subject.hpp"
#include "Engine/Widgets/Selectable.hpp"
#include "Engine/Widgets/TapGuard.hpp"

namespace Corvanne {

// Something to tap.
class Button : public Selectable, public IPointerClick {
public:
    Subject<>& Clicked() { return _clicked; }
    // Calls the handlers, as code may do even while the player can't.
    void Click() { _clicked.Publish(); }

    // For a button whose meaning changes: what it costs now decides when it answers. Where that is always the same, the
    // template gives it a TapGuard. One that passes over a tap stays down until it would answer.
    void SetAnswer(TapAnswer answer);

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    static void Describe(MemberTable& table);

protected:
    bool StaysPressed() const override;

private:
    Subject<> _clicked;
};

} // namespace Corvanne

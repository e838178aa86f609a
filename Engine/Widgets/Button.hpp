#pragma once

#include "Engine/Observables/Subject.hpp"
#include "Engine/Widgets/Selectable.hpp"

namespace Corvanne {

// Something to tap.
class Button : public Selectable, public IPointerClick {
public:
    Subject<>& Clicked() { return _clicked; }
    // Calls the handlers, as code may do even while the player can't.
    void Click() { _clicked.Publish(); }

    void OnPointerClick(PointerEvent& event) override;
    static void Describe(MemberTable& table);

private:
    Subject<> _clicked;
};

} // namespace Corvanne

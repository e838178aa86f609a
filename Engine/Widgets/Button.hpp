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

    // A tap costs the player something, so it has to be meant: a finger that comes down within half a second after the
    // button appeared, or after this call, was on its way to what stood there before.
    void SetCostly(bool isCostly);

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    void Enabled() override;
    static void Describe(MemberTable& table);

private:
    bool IsPressMeant() const;

    Subject<> _clicked;
    bool _isCostly = false;
    double _readableSince = 0, _pressedAt = 0;
};

} // namespace Corvanne

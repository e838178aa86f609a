#pragma once

#include "Engine/Observables/Subject.hpp"
#include "Engine/Widgets/ReadingTime.hpp"
#include "Engine/Widgets/Selectable.hpp"

namespace Corvanne {

// Something to tap.
class Button : public Selectable, public IPointerClick {
public:
    Subject<>& Clicked() { return _clicked; }
    // Calls the handlers, as code may do even while the player can't.
    void Click() { _clicked.Publish(); }

    // Whether a tap costs the player something: money, time for a film, a helper or a consent. Then it has to be meant,
    // and a hasty one is passed over. To be called again when the button means something else. "LongestRow" says after
    // how many seconds it answers to somebody who goes on tapping: soon where nothing can be lost, never for money.
    void SetCostly(bool isCostly);

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    void Enabled() override;
    static void Describe(MemberTable& table);

private:
    bool IsMeant(const PointerEvent& press) const { return !_isCostly || _readingTime.Allows(press, _longestRow); }

    Subject<> _clicked;
    bool _isCostly = false;
    double _longestRow = ReadingTime::LongestRow;
    ReadingTime _readingTime;
};

} // namespace Corvanne

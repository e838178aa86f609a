#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Observables/Subscription.hpp"
#include "Game/Tutorial/TutorialScenario.hpp"

namespace Corvanne::Pimbrel {

class CellLocker;
class ScreenWatch;

// Help in the middle of a board, as often as it is needed.
class TutorialTip : public TutorialScenario {
protected:
    // Only one tip speaks or darkens the board at a time, and none under a popup.
    Task<> WaitForTurn();
    void TakeDown() override { Shown.Clear(); }

    Disposables Shown; // ends with the tip
    Need<ScreenWatch> Screen{this};
    Need<CellLocker> Locker{this};
};

} // namespace Corvanne::Pimbrel

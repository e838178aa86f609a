/*
 * Holds a tip back until popups, bubbles and locked cells are all gone at the same moment, or its
 * run is stopped.
 */
#include "Game/Tutorial/TutorialTip.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Game/Services/ScreenWatch.hpp"
#include "Game/Tutorial/CellLocker.hpp"

namespace Corvanne::Pimbrel {

Task<> TutorialTip::WaitForTurn()
{
    return WaitUntil([this] { return Screen->IsFree(OnScreen::Popups | OnScreen::Bubble) && !Locker->IsLocked(); },
                     Token());
}

} // namespace Corvanne::Pimbrel

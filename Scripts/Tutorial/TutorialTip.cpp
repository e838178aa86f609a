/*
 * Holds a tip back until popups and bubble have left the screen and the locker is open, or the run
 * stops.
 */
#include "Scripts/Tutorial/TutorialTip.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Scripts/Services/ScreenWatch.hpp"
#include "Scripts/Tutorial/CellLocker.hpp"

namespace Corvanne::Pimbrel {

Task<> TutorialTip::WaitForTurn()
{
    return WaitUntil([this] { return Screen->IsFree(OnScreen::Popups | OnScreen::Bubble) && !Locker->IsLocked(); },
                     Token());
}

} // namespace Corvanne::Pimbrel

/*
 * Waits for its turn, then shows one text and leaves it up for secondsToRead.
 */
#include "Scripts/Tutorial/UnavailableShiftTip.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Scripts/Services/ScreenWatch.hpp"
#include "Scripts/Tutorial/CellLocker.hpp"
#include "Scripts/Tutorial/TutorialDescriptions.hpp"

namespace Corvanne::Pimbrel {

namespace {

constexpr double secondsToRead = 2;

}

Task<> UnavailableShiftTip::Play()
{
    auto token = Token();
    co_await WaitForTurn();
    // Added before Show begins, so a stop during Show already finds the hiding in place.
    Shown.Add([this] { _descriptions->Hide(); });
    co_await _descriptions->Show("pimbrel.booster.hop", "move_cells_scenario", token);
    co_await Delay(secondsToRead, token);
}

} // namespace Corvanne::Pimbrel

/*
 * Waits for its turn, shows one text and leaves it up for two seconds; the end of the story then
 * takes it down.
 */
#include "Game/Tutorial/UnavailableShiftTip.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Game/Services/ScreenWatch.hpp"
#include "Game/Tutorial/CellLocker.hpp"
#include "Game/Tutorial/TutorialDescriptions.hpp"

namespace Corvanne::Pimbrel {

namespace {

constexpr double secondsToRead = 2;

}

Task<> UnavailableShiftTip::Play()
{
    auto token = Token();
    co_await WaitForTurn();
    // Added before the text is shown, so that a tip stopped while it appears hides it as well.
    Shown.Add([this] { _descriptions->Hide(); });
    co_await _descriptions->Show("pimbrel.booster.hop", "move_cells_scenario", token);
    co_await Delay(secondsToRead, token);
}

} // namespace Corvanne::Pimbrel

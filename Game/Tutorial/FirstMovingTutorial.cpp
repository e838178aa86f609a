/*
 * Waits for the board, opens one step, and ends after either of two moves.
 */
#include "Game/Tutorial/FirstMovingTutorial.hpp"

namespace Corvanne::Pimbrel {

Task<> FirstMovingTutorial::Play()
{
    co_await WaitInitializeGame();
    co_await BeginStep("step_02");
    co_await WaitMovingWithAnimation({{{0, 2}, {2, 0}}, {{2, 2}, {0, 0}}});
}

} // namespace Corvanne::Pimbrel

/*
 * Puts a half-played board back to its start, then teaches one fixed move under a mask and lets
 * the player finish with either of two more. Input stays locked until the mask is up, so nothing
 * can be touched before the lesson is ready.
 */
#include "Game/Tutorial/SecondMovingTutorial.hpp"

#include "Game/Configs/TutorialConfig.hpp"
#include "Game/Profiles/UndoHistory.hpp"
#include "Game/Tutorial/CellLocker.hpp"
#include "Game/Tutorial/TutorialHand.hpp"
#include "Rules/MergesGame.hpp"
#include "Rules/Steps/MoveCellsStep.hpp"

namespace Corvanne::Pimbrel {

Task<> SecondMovingTutorial::Play()
{
    ResetGrid();
    LockInput(true);
    co_await WaitInitializeGame();
    constexpr Gameplay::Move taught{{0, 6}, {2, 5}};
    // On a misfit the lock has to be lifted here, as the lines that do it otherwise are not
    // reached.
    if (!CanMove(taught) || !HasBox(taught.From, Config->SecondMovingCells)) {
        LockInput(false);
        co_return ReportMisfit();
    }
    co_await BeginStep("step_03");
    co_await ShowDescription("pimbrel.tutorial.level2.step1", "move_cells_scenario");

    co_await BeginStep("step_04");
    PlayHandDrag(taught);
    Locker->ApplyMask(Config->SecondMovingCells, false);
    LockInput(false);
    co_await WaitStep<Gameplay::MoveCellsStep>();
    Hand->Hide();
    Locker->ClearMask();

    co_await BeginStep("step_05");
    HideDescription();
    co_await WaitMovingWithAnimation({{{0, 7}, {1, 0}}, {{1, 2}, {0, 6}}});
}

// The taught moves need the board as it was designed. A board that was left half-way begins anew.
void SecondMovingTutorial::ResetGrid()
{
    if (!_history->CurrentState())
        return;
    // Without a current state there is nothing to take back.
    _history->ClearData();
    Game->ResetGame(*Game->LevelData());
}

} // namespace Corvanne::Pimbrel

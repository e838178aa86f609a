/*
 * Teaches the hop booster in two parts: first the player picks the booster in the HUD, then drags
 * the tile that it frees. CanHop decides beforehand whether the board still allows it; if not, the
 * misfit is reported and the board is played without a lesson. Either way the tutorial lasts until
 * the board is won.
 */
#include "Game/Tutorial/ShiftCellsTutorial.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Configs/PimbrelGameplayConfig.hpp"
#include "Game/Configs/TutorialConfig.hpp"
#include "Game/Session/Boosters/ShiftBoosterButton.hpp"
#include "Game/Tutorial/CellLocker.hpp"
#include "Game/Tutorial/TutorialHand.hpp"
#include "Rules/MergesGame.hpp"
#include "Rules/Moving/MovingUtils.hpp"
#include "Rules/Steps/ShiftCellStep.hpp"

namespace Corvanne::Pimbrel {

namespace {

// The check, and the hand that shows the drag, share this move, so they can't drift apart.
constexpr Gameplay::Move Hop{{2, 3}, {2, 6}};

}

Task<> ShiftCellsTutorial::Play()
{
    LockInput(true);
    co_await WaitInitializeGame();
    if (CanHop())
        co_await TeachHop();
    else
        ReportMisfit();
    // Matters after a misfit, when nothing else has lifted the lock from the top.
    LockInput(false);
    co_await WaitWinGame();
}

// On a board that was taken up again the tile may have gone.
bool ShiftCellsTutorial::CanHop() const
{
    auto& state = *Game->State();
    // IsValid has to come before the cell is read, and the box is looked up only for a cell that
    // isn't void.
    if (!HasBox(Hop.To, Config->ShiftBoosterCells) || !state.Cells.IsValid(Hop.From) || state[Hop.From].IsVoid())
        return false;
    Gameplay::BoardReader board(state);
    auto& box = state.BoxOf(Hop.From);
    auto run = Gameplay::MovingUtils::GetSelectedCoords(box, board);
    auto& tile = state[Hop.From];
    auto free = Gameplay::MovingUtils::GetEmptyCells(state.BoxOf(Hop.To), false, board);
    Coord picked[] = {Hop.From};
    // The run's front must differ in type from the tile, or the tile would not lie under others.
    // Both lists are tested for emptiness before their first element is read.
    return tile.IsTile() && !run.empty() && state[run.front()].CellType != tile.CellType && !free.empty() &&
           std::ranges::count(Gameplay::MovingUtils::GetAvailableCellsForShifting(picked, state, {}, board), free[0]);
}

Task<> ShiftCellsTutorial::TeachHop()
{
    auto token = Token();
    RestoreBoosters(BaseCurrencyType::Transfer, GameplayConfig->DefaultTransferCount);
    co_await BeginStep("step_02");
    co_await ShowDescription("pimbrel.tutorial.booster.hop", "shift_booster_scenario");

    co_await BeginStep("step_03");
    auto& hud = HudNode();
    LockInput(false);
    // Held to the end of the coroutine, so the button and the settings are released on a cancel
    // too.
    auto hold = LockInputForShifting(*hud.GetInChildren<ShiftBoosterButton>(true));
    // This hand belongs to the HUD and points where it stands; the drag below uses the other one,
    // Hand.
    Handle hand = *hud.GetInChildren<TutorialHand>(true);
    Subscription pointing([hand] {
        if (hand)
            hand->Hide();
    });
    hand->Click(hand->GetNode().WorldPosition());
    Locker->ApplyMask({}, true);
    co_await WaitUntil([this] { return Input->IsOperation(); }, token);

    // A call in the middle of the pick would put the booster away.
    Input->FreezeFocus = true;
    Subscription thaw([input = Share(*Input)] { input->FreezeFocus = false; });
    pointing.Dispose();
    // Input is locked while mask, text and hand are exchanged for those of the second part.
    LockInput(true);
    co_await BeginStep("step_04");
    Locker->ApplyMask(Config->ShiftBoosterCells, true);
    HideDescription();
    co_await ShowDescription("pimbrel.tutorial.booster.drag.hop", "shift_booster_scenario");
    PlayHandDrag(Hop);
    LockInput(false);
    co_await WaitStep<Gameplay::ShiftCellStep>();
    Hand->Hide();
    Locker->ClearMask();
    co_await BeginStep(AfterBooster);
    HideDescription();
}

// Sets the flags at once and clears them when the returned Subscription ends, so the caller has to
// keep it. The handles are tested, as the button or the settings may be gone by then.
Subscription ShiftCellsTutorial::LockInputForShifting(OperationBoosterButton& button)
{
    auto lock = [button = Handle(button), settings = Handle(*Settings)](bool isLocked) {
        if (button)
            button->IsTutorial = isLocked;
        if (settings)
            settings->LockAdditionalBox = settings->LockShiftTips = isLocked;
    };
    lock(true);
    return Subscription([lock] { lock(false); });
}

} // namespace Corvanne::Pimbrel

/*
 * Walks the player through opening a slot of a locked box with a plate, as a coroutine that
 * suspends until the matching step is applied. Input stays locked until the hand and the mask are
 * in place, so nothing can be touched before the right cells are marked. If the box is not as
 * expected, the lesson is skipped, and both paths end by releasing the locks and waiting for the
 * win.
 */
#include "Game/Tutorial/AdditionalBoxTutorial.hpp"

#include "Engine/Widgets/TapGuard.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxObject.hpp"
#include "Game/Configs/BaseCurrencyType.hpp"
#include "Game/Configs/PimbrelGameplayConfig.hpp"
#include "Game/Configs/TutorialConfig.hpp"
#include "Game/Tutorial/CellLocker.hpp"
#include "Game/Tutorial/TutorialHand.hpp"
#include "Rules/MergesGame.hpp"
#include "Rules/Steps/IncreaseBoxStep.hpp"

namespace Corvanne::Pimbrel {

namespace {

constexpr Coord Slot{4, 1};

}

Task<> AdditionalBoxTutorial::Play()
{
    LockInput(true);
    Settings->LockAdditionalBox = true; // the plus can be pressed all the same
    co_await WaitInitializeGame();
    if (IsBoxLocked()) {
        RestoreBoosters(BaseCurrencyType::AdditionalBox, GameplayConfig->DefaultAdditionalBoxCount);
        co_await BeginStep("step_03");
        co_await ShowDescription("tutorial.boosters.available.plate.vondral", "additional_box_scenario");

        co_await BeginStep("step_04");
        auto& box = Settings->GetBox(Game->State()->BoxOf(Slot).Anchor);
        // May be null; then the hand points at the cell of the slot instead, and no tap guard is
        // begun.
        auto plus = box.BoosterTarget();
        Hand->Click(plus ? plus->WorldPosition() : Settings->GetCellPosition(Slot));
        if (plus) // this plate is a present
            plus->Require<TapGuard>().Begin(TapAnswer::OnceRead);
        Locker->ApplyMask(Config->AdditionalBoxCells, true);
        LockInput(false);
        Settings->LockAdditionalBox = false;
        co_await WaitStep<Gameplay::IncreaseBoxStep>();
        Hand->Hide();
        Locker->ClearMask();
        co_await BeginStep(AfterBooster);
        HideDescription();
    } else {
        ReportMisfit();
    }
    LockInput(false);
    Settings->LockAdditionalBox = false;
    co_await WaitWinGame();
}

// A board that was taken up again may have slots that were opened before.
bool AdditionalBoxTutorial::IsBoxLocked() const
{
    auto& state = *Game->State();
    // HasBox is asked first, so the cells are looked at only when it agrees. A single slot that is
    // already open makes the answer false.
    return HasBox(Slot, Config->AdditionalBoxCells) && std::ranges::all_of(state.BoxOf(Slot).Cells, [&](Coord at) {
               return state[at].CellType == Gameplay::CellType::AdditionalBox;
           });
}

} // namespace Corvanne::Pimbrel

/*
 * Takes back the latest move and charges for it only if the game accepts the undo. The button's
 * state hangs on two observed flags, a running operation and the profile's permission, and is
 * worked out anew when either changes.
 */
#include "Game/Session/Boosters/UndoBoosterButton.hpp"

#include "Game/Board/Input/InputManager.hpp"
#include "Game/Configs/PimbrelGameplayConfig.hpp"
#include "Game/Profiles/SessionProfile.hpp"
#include "Game/Profiles/UndoHistory.hpp"
#include "Game/Services/PimbrelProgressService.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(UndoBoosterButton);

void UndoBoosterButton::Initialize()
{
    BoosterButton::Initialize();
    // Kept in _shown, which lasts as long as the HUD is shown.
    _shown += _operations->IsOperation.Subscribe([this](bool) { UpdateCurrentState(); });
    _shown += _profile->IsUndoEnabled.Subscribe([this](bool) { UpdateCurrentState(); });
}

bool UndoBoosterButton::IsAvailable() const { return _progress->MaxLevel() >= _config->CancelMoveShowLevel; }
bool UndoBoosterButton::CanBeActive() const { return !_operations->IsOperation && _profile->IsUndoEnabled; }

void UndoBoosterButton::UseBooster()
{
    _input->TryCancelCurrentOperation();
    auto& history = _history->TryGetRecordedStates();
    // An undo needs a record to return to: with records A, B and C, it passes B's state and C's
    // steps.
    if (history.size() < 2 || _game->IsCompleted())
        return FinishClick(BoosterClickResult::Cancelled);
    // Copies: the undo takes the latest record out of the history.
    auto state = history[history.size() - 2].State;
    auto steps = history.back().Steps;
    if (_game->UndoGrid(state, steps, true))
        Pay();
    else
        FinishClick(BoosterClickResult::Cancelled);
}

} // namespace Corvanne::Pimbrel

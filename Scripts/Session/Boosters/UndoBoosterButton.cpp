/*
 * Takes back the latest move in exchange for a booster. A press first drops any picking or moving
 * under way, then looks up the board before the last move and hands it to the game. Only an undo
 * that the game accepts is paid for.
 */
#include "Scripts/Session/Boosters/UndoBoosterButton.hpp"

#include "Scripts/Configs/PimbrelGameplayConfig.hpp"
#include "Scripts/Profiles/SessionProfile.hpp"
#include "Scripts/Services/PimbrelProgressService.hpp"
#include "Scripts/Session/Input/InputManager.hpp"
#include "Scripts/Session/UndoHistory.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(UndoBoosterButton);

void UndoBoosterButton::Initialize()
{
    BoosterButton::Initialize();
    // CanBeActive reads both of these properties, so a change of either has to refresh the button.
    _shown += _operations->IsOperation.Subscribe([this](bool) { UpdateCurrentState(); });
    _shown += _profile->IsUndoEnabled.Subscribe([this](bool) { UpdateCurrentState(); });
}

bool UndoBoosterButton::IsAvailable() const { return _progress->MaxLevel() >= _config->CancelMoveShowLevel; }
bool UndoBoosterButton::CanBeActive() const { return !_operations->IsOperation && _profile->IsUndoEnabled; }

void UndoBoosterButton::UseBooster()
{
    _input->TryCancelCurrentOperation();
    auto& history = _history->TryGetRecordedStates();
    // Two records are the least: the last has the steps to take back, the one before it the board
    // to return to. With three records, that is index 2 and index 1.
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

/*
 * Settles what a restart or an exit costs in this mode and reports it, while OrderPlayer decides
 * when each step runs. Choices on the pause, the HUD and the lose popup pass through TryLeave
 * first; a loss without a revive offer skips it and is settled in OnLoseAnswered. A restart then
 * reaches BeforeFinish, which reads the _restartByLose that the answer to a loss has set.
 */
#include "Modules/Gameplay/GameplayController.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Events/ScreenEvents.hpp"
#include "Game/Profiles/PimbrelProfile.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Game/Session/MovesController.hpp"
#include "Modules/Gameplay/Panels/GameplayLosePopup.hpp"
#include "Rules/MergesGame.hpp"

namespace Corvanne::Pimbrel {

constexpr float LoseProgressHideDelay = 1;

GameplayController::GameplayController() : OrderPlayer(Gameplay::GameplayMode::Regular) {}

Task<> GameplayController::LevelStarted()
{
    if (Moves->TotalStepsTaken() == 0) // else it was told before the player left
        co_await Events->LevelStarted();
}

void GameplayController::LevelFailed() { Progress->OnLevelLose(); }

// ---- Starting again and leaving

Task<bool> GameplayController::TryLeave(ModuleResult choice, GameplaySource from)
{
    bool isRestart = choice == ModuleResult::Restart;
    if (!co_await TryApplyRestart(isRestart ? Reason::Restart : Reason::Exit))
        co_return false;
    if (!isRestart)
        co_return true;
    Events->GameplaySource = from;
    if (from == GameplaySource::Gameplay)
        co_await Events->GameScreenRestart();
    else if (from == GameplaySource::PauseScreenRestart)
        co_await Events->PauseScreenRestart();
    co_return true;
}

Task<bool> GameplayController::TryApplyRestart(Reason reason)
{
    // Without FullRestart nothing is asked and nothing of the order is lost, so the answer is yes
    // at once.
    if (!_config->FullRestart) {
        if (reason == Reason::Restart) // whoever leaves finds the board again as it was
            Profile->ResetReviveShowed(Mode);
        co_return true;
    }
    if (auto lost = LosePopup->GetPanel())
        co_await lost->HideAsync();
    auto popup = co_await _loseProgressPopup->LoadPanel();
    popup->Initialize(reason);
    // Ok here means that the player keeps the progress, so it refuses the restart or exit; any
    // other result gives the progress up.
    if (co_await popup->ShowAndHideWithDelay(LoseProgressHideDelay) == Core::PopupResult::Ok)
        co_return false;
    Progress->ResetOrderProgress();
    Progress->ClearSavedLevelData();
    co_return true;
}

// Charges the cost without asking, for a loss where no revive was offered and TryLeave was
// therefore not called.
void GameplayController::ApplyRestart()
{
    if (_config->FullRestart)
        Progress->ResetOrderProgress();
    Progress->ClearSavedLevelData();
    Profile->ResetReviveShowed(Mode);
}

Task<> GameplayController::BeforeFinish(ModuleResult result)
{
    if (result != ModuleResult::Restart)
        co_return;
    Moves->ResetMoves();
    // Needed here too, since TryApplyRestart leaves the saved board in place when FullRestart is
    // off.
    Progress->ClearSavedLevelData();
    if (_restartByLose)
        co_await Events->LoseScreenRestart();
}

// ---- After a loss

auto GameplayController::LoseCampaign() const -> Campaign
{
    return _quellon->CampaignFor(EventsName::LoseScreenOpen, {}, true);
}
Task<> GameplayController::LoseScreenOpen(bool isVideo) { return Events->LoseScreenOpen(isVideo); }
auto GameplayController::ReviveCampaign(bool isAskedFor) const -> Campaign
{
    return isAskedFor ? Events->GetLoseScreenReviveCampaign()
                      : _quellon->CampaignFor(EventsName::LoseScreenRevive, {}, true);
}
Task<Core::CampaignResult> GameplayController::LoseScreenRevive() { return Events->LoseScreenRevive(true); }

Task<bool> GameplayController::TryGetRevive(bool isVideo)
{
    _analytics->LogEvent(LoseScreenReviveEvent());
    return OrderPlayer::TryGetRevive(isVideo);
}

void GameplayController::OnLoseAnswered(ModuleResult choice, bool wasReviveOffered)
{
    _restartByLose = choice == ModuleResult::Restart;
    if (!wasReviveOffered) {
        ApplyRestart();
        Events->GameplaySource = GameplaySource::LoseScreenRestart;
    } else if (_restartByLose && _config->FullRestart) {
        // A count above 0 makes OrderPlayer skip the revive offer on the next loss, which ends in
        // ApplyRestart and clears the count again.
        Profile->AddReviveShowed(Mode);
    }
}

void GameplayController::Revive()
{
    // A board can be lost with moves left, and then gets no extra ones.
    if (Moves->AreUsedUp())
        Moves->AddMoves(_config->ReviveAddMoves);
    Game->Shuffle();
    Game->TryContinueGame(true);
}

} // namespace Corvanne::Pimbrel

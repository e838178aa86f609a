/*
 * Adapts the common order player to the daily challenge. On start it compares the day of the saved
 * boards with the selected day and drops them if they differ. During play it forwards starts,
 * failures and restarts to the event service, and it decides what a restart, a loss and a revive
 * do to the board. After a win it hands out chests and then selects the next open day, or sends
 * the player to the menu when neither month has one left.
 */
#include "Modules/Gameplay/DailyChallengeGameplayController.hpp"

#include "Core/Offers/DailyChallenge/DailyChallengeEventService.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProcessor.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Profiles/PimbrelProfile.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Game/Services/ScreenWatch.hpp"
#include "Game/Session/MovesController.hpp"
#include "Modules/Gameplay/Panels/GameplayLosePopup.hpp"
#include "Rules/MergesGame.hpp"
#include "Rules/Solver/WinSearch.hpp"

namespace Corvanne::Pimbrel {

using Month = Core::DailyChallengeService::Month;

DailyChallengeGameplayController::DailyChallengeGameplayController()
    : OrderPlayer(Gameplay::GameplayMode::DailyChallenge)
{
}

Task<> DailyChallengeGameplayController::InitializeAsync()
{
    auto& today = _challengeProfile->Today();
    // An order that began while the clock stood ahead counts as today's.
    if (Profile->DailyChallengeSelectedDay > today && _challengeProfile->SelectedDay == today)
        Profile->DailyChallengeSelectedDay = today;
    if (Profile->DailyChallengeSelectedDay != _challengeProfile->SelectedDay)
        DropProgressOfOtherDay();
    co_await OrderPlayer::InitializeAsync();
    // Playing an older day leaves the stored open date as it was.
    if (_challengeProfile->CurrentDay.Value() == _challengeProfile->SelectedDay) {
        Profile->DailyChallengeCurrentDayOpenDate = _challengeProfile->SelectedDay;
        Profile->Save();
    }
}

// Goes further than ResetProgress: the place within the order is lost too, not just the present
// board. Storing the selected day makes the next start find equal days and keep the boards.
void DailyChallengeGameplayController::DropProgressOfOtherDay()
{
    Progress->ResetOrderProgress();
    Progress->ClearSavedLevelData();
    Profile->DailyChallengeSelectedDay = _challengeProfile->SelectedDay;
}

Task<> DailyChallengeGameplayController::LevelStarted()
{
    if (Moves->TotalStepsTaken() == 0) // else it was told before the player left
        _dailyEvents->LevelStarted();
    return FinishedTask();
}

void DailyChallengeGameplayController::LevelFailed() { _dailyEvents->LevelFailed(); }

// ---- Starting again and leaving

Task<bool> DailyChallengeGameplayController::TryLeave(ModuleResult choice, GameplaySource from)
{
    // Any other way of leaving keeps the saved board for the next visit.
    if (choice == ModuleResult::Restart)
        ResetProgress(from);
    return FinishedTask(true);
}

void DailyChallengeGameplayController::ResetProgress(GameplaySource from)
{
    Profile->ResetReviveShowed(Mode);
    Progress->ClearSavedLevelData();
    Events->GameplaySource = from;
}

Task<> DailyChallengeGameplayController::BeforeFinish(ModuleResult result)
{
    // OnLoseAnswered sets the flag, which tells a restart after a loss from one chosen during
    // play.
    if (result == ModuleResult::Restart && _restartByLose)
        co_await _dailyEvents->DailyChallengeRestartFromLoseScreen();
}

// ---- After a loss

auto DailyChallengeGameplayController::LoseCampaign() const -> Campaign
{
    return _quellon->CampaignFor(EventsName::DailyChallengeLoseScreenOpen, {}, true);
}
Task<> DailyChallengeGameplayController::LoseScreenOpen(bool isVideo)
{
    return Events->DailyChallengeLoseScreenOpen(isVideo);
}
auto DailyChallengeGameplayController::ReviveCampaign(bool) const -> Campaign
{
    return _quellon->CampaignFor(Core::DailyChallengeEventService::ReviveSpot, {}, true);
}
Task<Core::CampaignResult> DailyChallengeGameplayController::LoseScreenRevive()
{
    return _dailyEvents->DailyChallengeReviveFromLoseScreen();
}

// Without a revive the lost board is given up, wherever the player goes.
void DailyChallengeGameplayController::OnLoseAnswered(ModuleResult choice, bool wasReviveOffered)
{
    _restartByLose = choice == ModuleResult::Restart;
    if (!wasReviveOffered)
        ResetProgress(GameplaySource::LoseScreenRestart);
}

// Whoever ran out of moves gets some, and the board as it is if it can still be won.
void DailyChallengeGameplayController::Revive()
{
    // Asked before moves are added, since afterwards the answer could be different.
    bool ranOutOfMoves = Moves->AreUsedUp();
    if (ranOutOfMoves)
        Moves->AddMoves(_config->ReviveAddMoves);
    // A player who lost with moves left always gets a shuffle, without a search. After running out
    // of moves, any answer but Winnable leads to one as well.
    if (!ranOutOfMoves || Gameplay::WinSearch::Foresee(*Game) != Gameplay::WinSearch::Answer::Winnable)
        Game->Shuffle();
    Game->TryContinueGame(true);
}

// ---- After a won day

Task<ModuleResult> DailyChallengeGameplayController::OnWin()
{
    auto choice = co_await OrderPlayer::OnWin();
    // Only the wish to go on looks for another day; other choices are passed back unchanged.
    co_return choice == ModuleResult::NextLevel ? co_await TryLoadNextLevel() : choice;
}

Task<> DailyChallengeGameplayController::TryGetChest()
{
    _chests->ApplyChestProgress(); // no bar is there to show it
    auto token = _lifetime->Token();
    co_await _chests->GetGiftIfAvailable(token);
    co_await _screen->WaitUntilFree(token, OnScreen::Campaigns | OnScreen::Refills);
}

Task<ModuleResult> DailyChallengeGameplayController::TryLoadNextLevel()
{
    co_await TryGetChest();
    // The module may have been stopped while the chest was shown. The selected month and day are
    // then left untouched.
    if (_lifetime->Token().stop_requested())
        co_return ModuleResult::NextLevel;
    // A reference, so the assignment below changes the selection in the service itself.
    auto& month = _challengeService->SelectedMonth;
    auto other = month == Month::Current ? Month::Previous : Month::Current;
    // Changes month only when the selected one has nothing left and the other has. If this month
    // is done and the previous one is not, Previous is selected and the line below looks for its
    // latest open day.
    if (!_challengeService->IsSelectedMonthPlayable() && _challengeService->IsMonthPlayable(other))
        month = other;
    _challengeProfile->SelectedDay = _challengeProfile->GetLastNotPassedDay(month == Month::Current);
    if (!_challengeService->IsAnyMonthPlayable()) {
        Events->MenuSource = MenuSource::WinScreen;
        co_return ModuleResult::Menu;
    }
    co_await Events->DailyChallengePlayNextLevel();
    co_return ModuleResult::NextLevel;
}

} // namespace Corvanne::Pimbrel

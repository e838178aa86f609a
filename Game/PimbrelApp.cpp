/*
 * Runs the game as a chain of detached tasks, each playing one module and then starting the next.
 * StartGame prepares levels and analytics and enters the chain at the menu or, for a new player,
 * at a level. The menu's token goes along from level to level until the result leads back to the
 * menu. A failed module is logged and told to the player through the shared error panel, while a
 * stop request on the destroy token is thrown on and ends the chain.
 */
#include "Game/PimbrelApp.hpp"

#include "Core/Base/Audio/AudioService.hpp"
#include "Core/Panels/Advertisement/IAdsMediator.hpp"
#include "Engine/Application.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Game/Configs/PimbrelGameplayConfig.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Configs/ProgressConfig.hpp"
#include "Game/LevelBasedSounds.hpp"
#include "Game/Levels/PimbrelLevelsService.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Services/AdsService.hpp"
#include "Game/Services/PimbrelEventService.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Game/Services/TimerHelper.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelApp);

namespace {

constexpr double RetrySeconds = 2; // from one try to show the menu to the next

} // namespace

void PimbrelApp::Describe(MemberTable& table)
{
    table.Member("MenuScene", &PimbrelApp::_menuScene);
    table.Member("GameplayScene", &PimbrelApp::_gameplayScene);
    table.Member("DailyChallengeGameplayScene", &PimbrelApp::_dailyChallengeGameplayScene);
}

void PimbrelApp::StartGame()
{
    PrepareLevels();
    _progress->BringInStep();
    _events->UpdateUserAnalytics();
    SetSpotsParam();
    _sessionInfo->IsColdStart = true;
    EventSystem::SetMultiTouch(false);
    // The limit itself is excluded: with FtueSkipMenuMaxLevel at 2, players with 0 or 1 passed
    // levels skip the menu and one with 2 sees it. A fresh MenuToken then stands in for the menu
    // that was never played.
    auto isNewPlayer = _progress->LevelPassedTotal() < _progressConfig->FtueSkipMenuMaxLevel;
    Detach(isNewPlayer ? RunGameplay(std::make_shared<MenuToken>()) : RunMenu());
    if (_sessionConfig->NoInternetLock)
        _timers->InitializeNoInternetChecker();
}

Task<> PimbrelApp::RunMenu()
{
    Menu menu;
    try {
        PlayMusic();
        SetSpotsParam();
        menu = co_await PlayModule<MenuToken>(_menuScene);
    } catch (...) {
        // The app is being taken down, so the exception must leave the task; going on would show a
        // message and start another module.
        if (DestroyToken().stop_requested())
            throw;
        Log::Exception(std::current_exception(), "The menu failed");
    }
    // TellOfFailure runs only without a menu token. If the popup was shown, the next try follows
    // as soon as it closes; if not, the alert takes its place.
    if (!menu && !co_await TellOfFailure(Core::ErrorPanel::RetryKey)) {
        Application::Alert("The game can't read its files. Please install it again.");
        // The pause keeps a menu that fails at once from being retried without a break. Unscaled
        // time lets it end even while game time stands still.
        co_await Delay(RetrySeconds, DestroyToken(), DelayKind::Unscaled);
    }
    // Detached rather than awaited, so this task can finish; otherwise each module would keep the
    // ones before it waiting for the whole run.
    Detach(menu ? RunGameplay(menu) : RunMenu());
}

Task<> PimbrelApp::RunGameplay(Menu menu)
{
    std::shared_ptr<GameplayToken> token;
    try {
        PlayMusic();
        PrepareLevels();
        // Has to be set before the module plays. It is taken back below, after a played level and
        // after a failed one alike.
        _mediator->IsBannerRequired() = IsBannerRequired();
        if (_sessionInfo->GameplayMode == Gameplay::GameplayMode::DailyChallenge)
            token =
                co_await PlayModule<GameplayToken>(_dailyChallengeGameplayScene, menu, [this](GameplayToken& played) {
                    return GetNextDailyChallengeScene(played);
                });
        else
            token = co_await PlayModule<GameplayToken>(_gameplayScene, menu);
    } catch (...) {
        if (DestroyToken().stop_requested())
            throw;
        Log::Exception(std::current_exception(), "The level failed");
    }
    _mediator->IsBannerRequired() = false;
    if (token)
        co_return OnGameplayTokenReceived(*token, menu);
    // The menu is started first, since awaiting the message before it would leave the player
    // without a scene behind the popup. Should the menu fail too, TellOfFailure sees the popup
    // that is already open.
    Detach(RunMenu());
    co_await TellOfFailure(Core::ErrorPanel::OkButtonKey); // over the menu, from where the player tries again
}

void PimbrelApp::OnGameplayTokenReceived(const GameplayToken& token, Menu menu)
{
    auto result = token.Result();
    // A next level and a restart both keep the same menu token; other results go back to the menu.
    auto goesOn = result == ModuleResult::NextLevel || result == ModuleResult::Restart;
    Detach(goesOn ? RunGameplay(menu) : RunMenu());
}

// Ends when the player has closed the popup, or with false when not even that can be shown.
Task<bool> PimbrelApp::TellOfFailure(std::string buttonKey)
{
    try {
        // A level and a menu that fail together are told of once.
        auto isTold = [this] { return _errorPanel->State() == Core::PanelLoaderState::Showing; };
        // The second caller waits for the open popup to close and counts the player as told. Its
        // own button key is not used then.
        if (isTold()) {
            co_await WaitWhile(isTold, DestroyToken());
            co_return true;
        }
        auto popup = co_await _errorPanel->LoadPanel();
        co_await popup->ShowAndWaitForResult(Core::ErrorModel{.Type = Core::ErrorType::Failed,
                                                              .DescriptionKey = Core::ErrorPanel::SomethingWentWrongKey,
                                                              .ActionButtonEnabled = true,
                                                              .ActionButtonKey = std::move(buttonKey)});
        co_return true;
    } catch (...) {
        if (DestroyToken().stop_requested())
            throw;
        Log::Exception(std::current_exception(), "The player can't be told of the failure");
    }
    // RunMenu answers this with the alert; RunGameplay ignores it, as its menu is already
    // starting.
    co_return false;
}

bool PimbrelApp::IsBannerRequired() const
{
    if (_sessionInfo->GameplayMode == Gameplay::GameplayMode::DailyChallenge)
        return true;
    // The count of passed levels is compared as it is: with AdditionalBoxShowLevel at 5, a player
    // who has passed 5 levels gets no banner, whatever the ads service says.
    auto level = _progress->LevelPassedTotal();
    return _ads->HasBannerForLevel(level) && level != _gameplayConfig->AdditionalBoxShowLevel &&
           level != _gameplayConfig->TransferShowLevel;
}

void PimbrelApp::PrepareLevels()
{
    // The mode is settled first and then read anew, so the levels are tagged with the mode that
    // holds after the call. This runs at the start and again before each level.
    _progress->TryChangeCurrentMode(_progress->CurrentMode());
    _levels->SetTagAndPrepareLevels(_progress->CurrentMode());
    _levels->TryStartPrepareLevels();
}

void PimbrelApp::SetSpotsParam()
{
    _events->SetSessionStartParam();
    _events->SetCampaignClosedParam();
    _events->SetMenuAfterAreaParam();
}

std::string PimbrelApp::GetNextDailyChallengeScene(const GameplayToken& token) const
{
    switch (token.Result()) {
    case ModuleResult::NextLevel:
    case ModuleResult::Restart:
        return _dailyChallengeGameplayScene;
    case ModuleResult::Menu:
        return _menuScene;
    default:
        return {};
    }
}

void PimbrelApp::PlayMusic() { _audio->TryPlay(Core::SoundId(LevelBasedMusic::MainTheme).ToString()); }

} // namespace Corvanne::Pimbrel

#pragma once

#include "Core/App/BaseApp.hpp"
#include "Core/UI/Panels/Loaders/IPanel.hpp"
#include "Core/UI/SystemPanels/ErrorPanel.hpp"
#include "Template/Scripts/Modules/Gameplay/GameplayToken.hpp"
#include "Template/Scripts/Modules/Menu/MenuToken.hpp"

namespace Corvanne::Pimbrel {

class AdsService;
class PimbrelEventService;
class PimbrelGameplayConfig;
class PimbrelLevelsService;
class PimbrelProgressService;
class ProgressConfig;
class SessionInfo;

// The game as a whole: the menu and levels follow each other for as long as the program runs. A new player starts in the
// middle of the first level. Whatever fails leads back to the menu, and when that fails too, to a message.
class PimbrelApp final : public Core::BaseApp {
public:
    using Inherits = Core::BaseApp;
    static constexpr char SettingsPanelId[] = "settings_popup";
    static constexpr char GameplayCameraId[] = "GameplayCameraId";

    void Construct(SessionInfo& sessionInfo, ProgressConfig& progressConfig, PimbrelGameplayConfig& gameplayConfig,
                   Core::AudioService& audio, AdsService& ads, PimbrelProgressService& progress,
                   PimbrelLevelsService& levels, Core::IAdsMediator& mediator, PimbrelEventService& events,
                   Engine::Named<Core::IPanel<Core::ErrorPanel>, "ErrorPanelId"> errorPanel);

    static void Describe(Engine::MemberTable& table);

protected:
    void StartGame() override;

private:
    using Menu = std::shared_ptr<MenuToken>;

    // Each plays one module and starts the next.
    Engine::Task<> RunMenu();
    Engine::Task<> RunGameplay(Menu menu);
    void OnGameplayTokenReceived(const GameplayToken& token, Menu menu);
    Engine::Task<bool> TellOfFailure();

    // Whether the present mode wants the banner on the coming level.
    bool IsBannerRequired() const;
    void PrepareLevels();
    void SetSpotsParam();
    // Which scene follows the daily challenge; empty if that is open.
    std::string GetNextDailyChallengeScene(const GameplayToken& token) const;
    void PlayMusic();

    std::string _menuScene = "Menu";
    std::string _gameplayScene = "Gameplay";
    std::string _dailyChallengeGameplayScene = "DailyChallengeGameplay";
    SessionInfo* _sessionInfo = nullptr;
    ProgressConfig* _progressConfig = nullptr;
    PimbrelGameplayConfig* _gameplayConfig = nullptr;
    Core::AudioService* _audio = nullptr;
    AdsService* _ads = nullptr;
    PimbrelProgressService* _progress = nullptr;
    PimbrelLevelsService* _levels = nullptr;
    Core::IAdsMediator* _mediator = nullptr;
    PimbrelEventService* _events = nullptr;
    Core::IPanel<Core::ErrorPanel>* _errorPanel = nullptr;
};

} // namespace Corvanne::Pimbrel

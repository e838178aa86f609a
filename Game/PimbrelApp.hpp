#pragma once

#include "Core/App/BaseApp.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/PanelIds.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"
#include "Game/GameplayToken.hpp"
#include "Game/MenuToken.hpp"

namespace Corvanne::Pimbrel {

class AdsService;
class PimbrelEventService;
class PimbrelGameplayConfig;
class PimbrelLevelsService;
class PimbrelProgressService;
class PimbrelSessionConfig;
class ProgressConfig;
class SessionInfo;
class TimerHelper;

// The game as a whole: the menu and levels follow each other for as long as the program runs. A new player starts in
// the middle of the first level. Whatever fails leads back to the menu, and when that fails too, to a message.
class PimbrelApp final : public Core::BaseApp {
public:
    static constexpr char GameplayCameraId[] = "GameplayCameraId";

    static void Describe(MemberTable& table);

protected:
    void StartGame() override;

private:
    using Menu = std::shared_ptr<MenuToken>;

    // Each plays one module and starts the next.
    Task<> RunMenu();
    Task<> RunGameplay(Menu menu);
    void OnGameplayTokenReceived(const GameplayToken& token, Menu menu);
    Task<bool> TellOfFailure(std::string buttonKey);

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
    Need<SessionInfo> _sessionInfo{this};
    Need<ProgressConfig> _progressConfig{this};
    Need<PimbrelGameplayConfig> _gameplayConfig{this};
    Need<PimbrelSessionConfig> _sessionConfig{this};
    Need<TimerHelper> _timers{this};
    Need<Core::AudioService> _audio{this};
    Need<AdsService> _ads{this};
    Need<PimbrelProgressService> _progress{this};
    Need<PimbrelLevelsService> _levels{this};
    Need<Core::IAdsMediator> _mediator{this};
    Need<PimbrelEventService> _events{this};
    Need<Core::IPanel<Core::ErrorPanel>, Core::PanelIds::Error> _errorPanel{this};
};

} // namespace Corvanne::Pimbrel

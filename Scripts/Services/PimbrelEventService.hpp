#pragma once

#include "Core/Analytics/AnalyticsEvent.hpp"
#include "Core/App/Services/Service.hpp"
#include "Core/Monetization/Quellon/QuellonService.hpp"
#include "Scripts/Gameplay/GameplayTypes.hpp"
#include "Scripts/Quellon/Events/LevelEvents.hpp"

#include <functional>

namespace Corvanne::Core {
class AnalyticsService;
class ErrorPanel;
class QuellonCampaigns;
template <class TPanel>
class IPanel;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class PimbrelProgressService;

// From where the player came to a level.
enum class GameplaySource { Menu, Gameplay, WinScreenNextLevel, LoseScreenRestart, PauseScreenRestart };
constexpr auto EnumTable(GameplaySource)
{
    using enum GameplaySource;
    return std::to_array<Utilities::EnumEntry<GameplaySource>>(
        {{Menu, "Menu", "menu"},
         {Gameplay, "Gameplay", "gameplay"},
         {WinScreenNextLevel, "WinScreenNextLevel", "win_screen"},
         {LoseScreenRestart, "LoseScreenRestart", "lose_screen"},
         {PauseScreenRestart, "PauseScreenRestart", "pause_screen"}});
}

// From where the player came to the menu.
enum class MenuSource { Start, PauseScreen, LoseScreen, WinScreen };
constexpr auto EnumTable(MenuSource)
{
    using enum MenuSource;
    return std::to_array<Utilities::EnumEntry<MenuSource>>({{Start, "Start", "start"},
                                                            {PauseScreen, "PauseScreen", "pause_screen"},
                                                            {LoseScreen, "LoseScreen", "lose_screen"},
                                                            {WinScreen, "WinScreen", "win_screen"}});
}

// Hears of every moment of the game that others want to know about: logs it, and asks whether a campaign waits for it.
// The answers tell how that campaign ended for the player; None when there was none.
class PimbrelEventService final : public Core::Service {
    using Result = Task<Core::CampaignResult>;
    using Parameters = Utilities::NamedValues;
    using ModesType = Gameplay::ModesType;

public:
    Pimbrel::GameplaySource GameplaySource = Pimbrel::GameplaySource::Menu; // told with the next LevelOpen
    Pimbrel::MenuSource MenuSource = Pimbrel::MenuSource::Start;            // told with the next menu

    void UpdateUserAnalytics();

    // What campaigns are told of the player at spots that the campaign client asks for by itself.
    void SetSessionStartParam();
    void SetMenuOpenWinScreenParam();
    void SetCampaignClosedParam();
    void SetMenuAfterAreaParam();

    // ---- The level
    Result LevelOpen();
    Result LevelStarted();
    Result LevelCompleted(int moves);
    void LevelFailed(); // before the next attempt is counted
    void OrderCompleted();
    Result GameScreenRestart();
    void GameScreenResume();
    Result PauseScreenOpen();
    Result PauseScreenResume(int awaySeconds);
    void PauseScreenPromoEvent();
    Result PauseScreenRestart();
    Task<> LoseScreenOpen(bool isRewardedCampaignWithNoUI);
    Result LoseScreenRestart();
    Result LoseScreenMenu();
    std::shared_ptr<Core::CampaignHandle> GetLoseScreenReviveCampaign();
    Result LoseScreenRevive(bool reviveAdsEnabled);
    Result WinScreenOpen();
    Result WinScreenMenu();
    Result WinScreenNextLevel();
    Result SublevelInter(); // between two boards of an order
    void WrongMove(bool isBoxFull);

    // ---- The menu
    // Tells how the player came here.
    Task<> MenuStartEvents(Gameplay::GameplayMode mode);
    void MainScreenOpenedTrigger(Gameplay::GameplayMode mode = Gameplay::GameplayMode::Regular);
    Result HomeCoins();
    // Tells the player of a request that failed, and repeats it as long as the player wants to.
    Result CampaignResultHandler(std::function<Result()> request);

    // ---- Boosters
    void BoosterUsed(BoosterUsedEvent::Type type);
    // What would be offered to a player who taps it without one left; null for nothing.
    std::shared_ptr<Core::CampaignHandle> GetBoosterCampaign(BoosterUsedEvent::Type type) const;
    // Offer more of a booster, when it is tapped without any left and when the last one was used. True if the player
    // took the offer.
    Task<bool> RunBoosterTappedFlow(BoosterUsedEvent::Type type, std::stop_token token);
    Task<bool> RunBoosterEmptyFlow(BoosterUsedEvent::Type type, std::stop_token token);
    Result BoosterPromoClosed(BoosterUsedEvent::Type type, std::stop_token token);

    std::string LogTag() const override { return "Events"; }

private:
    void Log(std::string name, Core::AnalyticsParams params = {});
    // Logs the event and asks for the campaign of the same name.
    Result Tell(std::string name, Parameters params = {});
    Parameters LevelParams();
    Parameters PlayerParams() const;
    Task<bool> RunBoosterFlow(BoosterUsedEvent::Type type, std::string moment, std::stop_token token);

    Need<Core::AnalyticsService> _analytics{this};
    Need<PimbrelProgressService> _progress{this};
    Need<Core::QuellonCampaigns> _campaigns{this};
    Need<Core::QuellonService> _quellon{this};
    Need<Core::IPanel<Core::ErrorPanel>*> _errorPanel{this};
};

} // namespace Corvanne::Pimbrel

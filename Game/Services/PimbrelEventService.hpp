#pragma once

#include "Core/Base/Analytics/AnalyticsEvent.hpp"
#include "Core/Base/Services/Service.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Game/Events/LevelEvents.hpp"
#include "Rules/GameplayTypes.hpp"

#include <functional>

namespace Corvanne::Core {
class AnalyticsService;
class CommonProfile;
class DailyChallengeEventService;
class DailyChallengeProcessor;
class DailyChallengeService;
class ErrorPanel;
enum class ErrorResult;
class PurchaseMadeHandler;
class QuellonCampaigns;
class RefillService;
template <class TPanel>
class IPanel;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class DailyChallengeConfig;
class PimbrelProgressService;
class SessionInfo;

// Where the player came to the menu from.
enum class MenuSource { Start, PauseScreen, LoseScreen, WinScreen };
constexpr auto EnumTable(MenuSource)
{
    using enum MenuSource;
    return std::to_array<Utilities::EnumEntry<MenuSource>>({{Start, "Start", "start"},
                                                            {PauseScreen, "PauseScreen", "pause_screen"},
                                                            {LoseScreen, "LoseScreen", "lose_screen"},
                                                            {WinScreen, "WinScreen", "win_screen"}});
}

// Hears of every moment of the game that others want to know about. Analytics are told where the player stands and what
// happened, and then the campaign that waits for the moment is run. The answers tell how it ended for the player; None
// when there was none.
class PimbrelEventService final : public Core::Service {
    using Result = Task<Core::CampaignResult>;
    using Parameters = Utilities::NamedValues;
    using Handle = std::shared_ptr<Core::CampaignHandle>;

public:
    Pimbrel::GameplaySource GameplaySource = Pimbrel::GameplaySource::Menu; // told with the next LevelOpen
    Pimbrel::MenuSource MenuSource = Pimbrel::MenuSource::Start;            // told with the next menu

    void Construct() override;

    void UpdateUserAnalytics();

    // What campaigns are told of the player at spots that the campaign client asks for by itself.
    void SetSessionStartParam();
    void SetMenuOpenWinScreenParam();
    void SetWinScreenPromoParam();
    void SetCampaignClosedParam();
    void SetMenuAfterAreaParam();

    // ---- The level
    Result LevelOpen();
    Result LevelStarted();
    void LevelCompleted(int moves);
    Result LevelFailed();   // before the next attempt is counted
    Result SublevelInter(); // between two boards of an order
    void OrderCompleted();
    void WrongMove(WrongMovedEvent::Type type);
    Result BubbleTap();
    Result GameScreenRestart();
    void GameScreenResume();

    // ---- Its popups
    Result PauseScreenOpen();
    Result PauseScreenResume(int awaySeconds);
    Result PauseScreenRestart();
    Result PauseScreenMenu();
    void PauseScreenPromoEvent();
    Result WinScreenOpen();
    Result WinScreenMenu();
    Result WinScreenNextLevel();
    // The popup that follows belongs to a campaign without a screen, which is then not asked for here.
    Task<> LoseScreenOpen(bool isRewardedCampaignWithNoUI);
    Result LoseScreenRestart();
    Result LoseScreenMenu();
    Result TaskScreenOpen();
    Result TaskScreenContinue();
    Result TaskScreenClose();

    // ---- The daily challenge, whose other moments Core::DailyChallengeEventService hears of
    bool IsAnyDcMonthPlayable() const;
    void DailyChallengeLevelCompleted(); // a board that is not the last of its day
    Task<> DailyChallengeLoseScreenOpen(bool isRewardedCampaignWithNoUI);
    Result DailyChallengePlayNextLevel();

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
    Handle GetBoosterCampaign(BoosterUsedEvent::Type type) const;
    // Offer more of a booster, when it is tapped without any left and when the last one was used. True if the player
    // took an offer.
    Task<bool> RunBoosterTappedFlow(BoosterUsedEvent::Type type, std::stop_token token);
    Task<bool> RunBoosterEmptyFlow(BoosterUsedEvent::Type type, std::stop_token token);
    // A second offer for whoever has declined the first.
    Result BoosterPromoClosed(BoosterUsedEvent::Type type, std::stop_token token);
    Handle GetLoseScreenReviveCampaign();
    Result LoseScreenRevive(bool reviveAdsEnabled);

    std::string LogTag() const override { return "Events"; }

private:
    void UpdateAnalyticsOfMode(); // by the daily challenge's own count of levels, while that is played
    template <class TEvent>
    void Log(TEvent event);
    // Logs the event and asks for the campaign of the same name.
    template <class TEvent>
    Result Tell(TEvent event, Parameters params = {});
    Result Request(const char* spot, Parameters params = {});
    Parameters LevelParams();
    Parameters PlayerParams() const;
    Task<> SendMenuStartEvents();
    Task<> SendMenuDailyChallengeModeStartEvents();
    bool IsDailyChallenge() const;
    Task<Core::ErrorResult> ErrorResultHandler(Core::CampaignResult result);

    Task<bool> RunBoosterBuyFlow(BoosterUsedEvent::Type type, bool isEmpty, std::stop_token token);
    Result RequestBoosterCampaign(std::string spot, std::stop_token token, bool showErrorPopups);
    Result RequestCampaignAndHandleErrors(Core::CampaignHandle campaign, std::stop_token token);
    // Whether the reward of this video will be offered again, multiplied.
    bool WillMultiplyPopupShowAfterCampaign(const Core::CampaignHandle& handle) const;

    Need<Core::AnalyticsService> _analytics{this};
    Need<PimbrelProgressService> _progress{this};
    Need<SessionInfo> _sessionInfo{this};
    Core::Ready<Core::CommonProfile> _profile{this};
    Need<Core::QuellonCampaigns> _campaigns{this};
    Need<Core::QuellonService> _quellon{this};
    Need<Core::RefillService> _refill{this};
    Need<Core::PurchaseMadeHandler> _purchases{this};
    Need<Core::IPanel<Core::ErrorPanel>*> _errorPanel{this};
    Need<Core::DailyChallengeEventService> _dailyEvents{this};
    Need<Core::DailyChallengeService> _dailyChallenge{this};
    Need<Core::DailyChallengeProcessor> _dailyChests{this};
    Need<DailyChallengeConfig> _dailyConfig{this};
};

} // namespace Corvanne::Pimbrel

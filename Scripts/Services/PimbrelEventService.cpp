/*
 * Reports moments of the game to analytics and asks for the campaigns that belong to them. Most
 * calls go through Tell, which logs an event and then requests a campaign of the same name with
 * the same values; some moments are only logged and some only requested. Level numbers, attempts
 * and modes come from the progress service. GameplaySource and MenuSource are set from outside and
 * used up by the next opening of a level or the menu. The booster methods build on Tell and boil
 * its result down to whether the booster was granted.
 */
#include "Scripts/Services/PimbrelEventService.hpp"

#include "Core/Analytics/AnalyticsService.hpp"
#include "Core/Monetization/Quellon/QuellonCampaigns.hpp"
#include "Core/UI/Panels/Loaders/IPanel.hpp"
#include "Core/UI/SystemPanels/ErrorPanel.hpp"
#include "Scripts/Quellon/Events/GameEvent.hpp"
#include "Scripts/Services/PimbrelProgressService.hpp"

namespace Corvanne::Pimbrel {

using Core::AnalyticsParams;
using Core::CampaignResult;

namespace {
constexpr char Tapped[] = "_tapped"; // ends the name of the spot at which a booster is asked for
}

void PimbrelEventService::Log(std::string name, AnalyticsParams params)
{
    _analytics->LogEvent(GameEvent(std::move(name), std::move(params)));
}

// Not a coroutine itself, so the event is logged at the call, even if nobody awaits the task that
// is returned.
Task<CampaignResult> PimbrelEventService::Tell(std::string name, Parameters params)
{
    AnalyticsParams texts;
    // Analytics takes texts, while the campaign gets the typed values. A value without a text is
    // logged as an empty one.
    for (auto& [key, value] : params)
        texts.Set(key, value.ToText().value_or(""));
    // The name is copied here because the request below still needs it.
    Log(name, std::move(texts));
    return _quellon->RequestCampaign(std::move(name), std::move(params));
}

auto PimbrelEventService::LevelParams() -> Parameters
{
    return {{"level_number", _progress->GetRealLevelNumber()},
            {"level_attempts", _progress->LevelAttempts()},
            {"level_max", _progress->MaxLevel()},
            {"level_mode", _progress->CurrentModeName()}};
}

void PimbrelEventService::UpdateUserAnalytics()
{
    _analytics->LogUserProperties({{"game_mode", _progress->CurrentModeName()},
                                   {"level", std::to_string(_progress->GetRealLevelNumber())},
                                   {"max_level", std::to_string(_progress->MaxLevel())}});
}

// No month of the daily challenge can be played yet.
auto PimbrelEventService::PlayerParams() const -> Parameters
{
    return {{"level_number", _progress->RegularModeMaxLevel()}, {"dc_level_available", false}};
}

void PimbrelEventService::SetSessionStartParam()
{
    auto params = PlayerParams();
    params.Set("mode", _progress->CurrentModeName());
    // Both spots get the same values, copied from the progress of this moment; they go stale until
    // this is called again.
    for (auto spot : {"session_start", "hot_session_start"})
        _campaigns->SetParams(spot, params);
}

void PimbrelEventService::SetMenuOpenWinScreenParam() { _campaigns->SetParams("menu_open_win_screen", PlayerParams()); }
void PimbrelEventService::SetCampaignClosedParam() { _campaigns->SetParams("campaign_closed", PlayerParams()); }
void PimbrelEventService::SetMenuAfterAreaParam() { _campaigns->SetParams("menu_after_area", PlayerParams()); }

// ---- The level

Task<CampaignResult> PimbrelEventService::LevelOpen()
{
    auto params = LevelParams();
    // Reading the source also sets it back to Menu, so one set beforehand counts for a single
    // opening.
    params.Set("source", Utilities::EnumText(std::exchange(GameplaySource, Pimbrel::GameplaySource::Menu)));
    return Tell("level_open", std::move(params));
}

Task<CampaignResult> PimbrelEventService::LevelStarted() { return Tell("level_started", LevelParams()); }

Task<CampaignResult> PimbrelEventService::LevelCompleted(int moves)
{
    auto params = LevelParams();
    params.Set("moves", moves);
    return Tell("level_completed", std::move(params));
}

// Logs alone and requests no campaign.
void PimbrelEventService::LevelFailed()
{
    _analytics->LogEvent(LevelFailedEvent(_progress->GetRealLevelNumber(), _progress->LevelAttempts(),
                                          _progress->MaxLevel(), _progress->CurrentMode()));
}

void PimbrelEventService::OrderCompleted()
{
    // Reports the order before the current one: with order 5 current it logs 4. It therefore
    // belongs after progress has moved on.
    Log("order_completed", {{"order_number", std::to_string(_progress->CurrentOrderNumber() - 1)}});
}

Task<CampaignResult> PimbrelEventService::GameScreenRestart() { return Tell("game_screen_restart", LevelParams()); }

void PimbrelEventService::GameScreenResume()
{
    UpdateUserAnalytics();
    Log("game_screen_resume");
}

Task<CampaignResult> PimbrelEventService::PauseScreenOpen()
{
    UpdateUserAnalytics();
    return Tell("pause_screen_open");
}

Task<CampaignResult> PimbrelEventService::PauseScreenResume(int awaySeconds)
{
    UpdateUserAnalytics();
    return Tell("pause_screen_resume", {{"away_time", awaySeconds}});
}

void PimbrelEventService::PauseScreenPromoEvent()
{
    UpdateUserAnalytics();
    Log("pause_screen_promo");
}

Task<CampaignResult> PimbrelEventService::PauseScreenRestart() { return Tell("pause_screen_restart"); }

Task<> PimbrelEventService::LoseScreenOpen(bool isRewardedCampaignWithNoUI)
{
    // The campaign is awaited first, so the event is logged after it has ended. Tell does it the
    // other way round.
    if (!isRewardedCampaignWithNoUI)
        co_await _quellon->RequestCampaign("lose_screen_open");
    Log("lose_screen_open");
}

Task<CampaignResult> PimbrelEventService::LoseScreenRestart() { return Tell("lose_screen_restart"); }

Task<CampaignResult> PimbrelEventService::LoseScreenMenu()
{
    UpdateUserAnalytics();
    return Tell("lose_screen_menu");
}

std::shared_ptr<Core::CampaignHandle> PimbrelEventService::GetLoseScreenReviveCampaign()
{
    return _quellon->CampaignFor("lose_screen_revive");
}

Task<CampaignResult> PimbrelEventService::LoseScreenRevive(bool reviveAdsEnabled)
{
    auto request = Tell("lose_screen_revive");
    return reviveAdsEnabled ? std::move(request) : FinishedTask(CampaignResult::Applied);
}

Task<CampaignResult> PimbrelEventService::WinScreenOpen()
{
    // Progress has its new values by now, so the user properties and the parameters of later spots
    // are refreshed before the campaign is requested.
    UpdateUserAnalytics();
    SetSessionStartParam();
    SetMenuOpenWinScreenParam();
    SetCampaignClosedParam();
    SetMenuAfterAreaParam();
    return Tell("win_screen_open");
}

Task<CampaignResult> PimbrelEventService::WinScreenMenu() { return Tell("win_screen_menu"); }
Task<CampaignResult> PimbrelEventService::WinScreenNextLevel() { return Tell("win_screen_next_level"); }

Task<CampaignResult> PimbrelEventService::SublevelInter()
{
    // The daily challenge gets no campaign here and leaves no trace in analytics.
    if (_progress->CurrentMode() == Gameplay::ModesType::DailyChallenge)
        return FinishedTask(CampaignResult::None);
    UpdateUserAnalytics();
    // Goes past Tell, so nothing is logged under this name. The level number sent is the total of
    // passed levels, not the number of the present one.
    return _quellon->RequestCampaign("sublevel_completed", {{"level_number", _progress->LevelPassedTotal()}});
}

void PimbrelEventService::WrongMove(bool isBoxFull)
{
    UpdateUserAnalytics();
    Log("wrong_moved", {{"level_number", std::to_string(_progress->GetRealLevelNumber())},
                        {"reason", isBoxFull ? "full" : "not_matched"}});
}

// ---- The menu

Task<> PimbrelEventService::MenuStartEvents(Gameplay::GameplayMode mode)
{
    UpdateUserAnalytics();
    // Taken before the mode is tested, so the source falls back to Start in other modes too and
    // cannot leak into a later visit.
    auto source = std::exchange(MenuSource, Pimbrel::MenuSource::Start);
    if (mode == Gameplay::GameplayMode::Regular && source != Pimbrel::MenuSource::Start)
        co_await Tell("menu_open_" + Utilities::EnumText(source));
}

void PimbrelEventService::MainScreenOpenedTrigger(Gameplay::GameplayMode mode)
{
    // Detached, so the menu does not wait for the campaign. Here level_number carries the highest
    // level.
    if (mode == Gameplay::GameplayMode::Regular)
        Detach(_quellon->RequestCampaign("main_screen_opened_trigger", {{"level_number", _progress->MaxLevel()}}));
}

Task<CampaignResult> PimbrelEventService::HomeCoins() { return Tell("home_coins"); }

// Takes a function instead of a task because each try needs a fresh request.
Task<CampaignResult> PimbrelEventService::CampaignResultHandler(std::function<Task<CampaignResult>()> request)
{
    for (;;) {
        auto result = co_await request();
        // Results other than these two, a refusal among them, go straight back to the caller.
        // After a failure the loop goes round again on Retry, and otherwise the failure is
        // returned.
        if (result != CampaignResult::NoInternet && result != CampaignResult::Failed)
            co_return result;
        auto popup = co_await _errorPanel->LoadPanel();
        auto error = result == CampaignResult::NoInternet ? Core::ErrorType::NoInternet : Core::ErrorType::Failed;
        if (co_await popup->ShowAndWaitForResult(error) != Core::ErrorResult::Retry)
            co_return result;
    }
}

// ---- Boosters

void PimbrelEventService::BoosterUsed(BoosterUsedEvent::Type type)
{
    UpdateUserAnalytics();
    _analytics->LogEvent(BoosterUsedEvent(_progress->GetRealLevelNumber(), type, _progress->CurrentModeName()));
}

std::shared_ptr<Core::CampaignHandle> PimbrelEventService::GetBoosterCampaign(BoosterUsedEvent::Type type) const
{
    // Must be built just as RunBoosterTappedFlow builds its name, or the campaign looked up here
    // would not be the one requested there.
    return _quellon->CampaignFor(Utilities::EnumText(type) + Tapped, {}, true);
}

Task<bool> PimbrelEventService::RunBoosterTappedFlow(BoosterUsedEvent::Type type, std::stop_token token)
{
    return RunBoosterFlow(type, Tapped, std::move(token));
}

// The same flow as for a tap, but under a name that ends in "_empty".
Task<bool> PimbrelEventService::RunBoosterEmptyFlow(BoosterUsedEvent::Type type, std::stop_token token)
{
    return RunBoosterFlow(type, "_empty", std::move(token));
}

Task<bool> PimbrelEventService::RunBoosterFlow(BoosterUsedEvent::Type type, std::string moment, std::stop_token token)
{
    // Tell takes no token, so a stop during this wait is noticed by the tests that follow.
    auto result = co_await Tell(Utilities::EnumText(type) + moment);
    // A declined offer gets a second chance through the campaign for a closed promo, whose result
    // replaces the first. Other results are final.
    if (result == CampaignResult::Declined && !token.stop_requested())
        result = co_await BoosterPromoClosed(type, token);
    // True means that the booster may be granted. A stop that came in meanwhile gives false even
    // if the campaign was applied.
    co_return result == CampaignResult::Applied && !token.stop_requested();
}

Task<CampaignResult> PimbrelEventService::BoosterPromoClosed(BoosterUsedEvent::Type type, std::stop_token token)
{
    UpdateUserAnalytics();
    // Requested without an event of its own; unlike the first request, this one is given the
    // token.
    return _quellon->RequestCampaign(Utilities::EnumText(type) + "_promo_closed", std::move(token));
}

} // namespace Corvanne::Pimbrel

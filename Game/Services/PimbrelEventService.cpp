/*
 * Reports what the player does to analytics and asks for the campaigns that belong to those
 * moments. Most calls take the same path: refresh the user properties, log the event, then request
 * a campaign under the event's name. Boosters add a longer flow with a second offer, error popups
 * with retry, and a hold on the wallet's refill. Parameters for campaigns that start elsewhere are
 * set ahead of time, so they have to be refreshed when mode or progress changes.
 */
#include "Game/Services/PimbrelEventService.hpp"

#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Money/Wallet/RefillService.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeEventService.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProcessor.hpp"
#include "Core/Offers/PurchaseMade/IPurchaseMadeCampaignSelector.hpp"
#include "Core/Offers/PurchaseMade/PurchaseMadeHandler.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"
#include "Game/Configs/DailyChallengeConfig.hpp"
#include "Game/Events/ModeEvents.hpp" // makes them known
#include "Game/Events/ScreenEvents.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Services/PimbrelProgressService.hpp"

namespace Corvanne::Pimbrel {

using Core::CampaignResult;
using Type = BoosterUsedEvent::Type;

namespace {

// Answers a reward with the offer of more of it.
constexpr char MultiplyScreen[] = "multiply_refill_reward";

// A plain function for each event type, so that the constant table below can point to it.
template <class TEvent>
std::unique_ptr<Core::AnalyticsEvent> Make()
{
    return std::make_unique<TEvent>();
}

// What is told when the player has none of a booster: by a tap on it, and right after the last one was used.
struct BoosterMoments {
    Type type;
    // Null for a booster that isn't tapped on the board, as for Revive; BoosterEvent then throws.
    std::unique_ptr<Core::AnalyticsEvent> (*tapped)();
    std::unique_ptr<Core::AnalyticsEvent> (*empty)();
    const char* promoClosed;
};
constexpr BoosterMoments Boosters[] = {
    {Type::Plate, Make<PlateTappedEvent>, Make<PlateEmptyEvent>, EventsName::PlatePromoClosed},
    {Type::Undo, Make<UndoTappedEvent>, Make<UndoEmptyEvent>, EventsName::UndoPromoClosed},
    {Type::Transfer, Make<TransferTappedEvent>, Make<TransferEmptyEvent>, EventsName::HopPromoClosed},
    {Type::Revive, nullptr, nullptr, EventsName::RevivePromoClosed},
};
// Only the number of rows is compared, so each type needs a row of its own. MomentsOf relies on
// finding one and doesn't check.
static_assert(std::size(Boosters) == Utilities::EnumMembers<Type>().size(), "A booster has no moments.");

const BoosterMoments& MomentsOf(Type type) { return *std::ranges::find(Boosters, type, &BoosterMoments::type); }

std::unique_ptr<Core::AnalyticsEvent> BoosterEvent(Type type, bool isEmpty)
{
    auto& moments = MomentsOf(type);
    auto make = isEmpty ? moments.empty : moments.tapped;
    // Revive ends here: it has a closing offer but neither of the two events.
    if (!make)
        throw std::out_of_range(Utilities::EnumText(type) + " is not a booster of the board");
    return make();
}

// Those with a screen tell of errors there, and a video that fails has said so itself.
bool ShouldSkipErrorHandling(const Orbisk::ICampaign& campaign, CampaignResult result)
{
    auto withCreative = dynamic_cast<const Orbisk::ICampaignWithCreative*>(&campaign);
    if (withCreative && !dynamic_cast<const Orbisk::NoUiCreative*>(withCreative->Creative.get()))
        return true;
    // Only Failed is passed over for a video. NoInternet from a video without a screen still
    // brings up the popup.
    return result == CampaignResult::Failed && dynamic_cast<const Orbisk::RewardedVideoCampaign*>(&campaign);
}

} // namespace

void PimbrelEventService::Construct()
{
    // The session parameters carry the name of the mode, so they would be out of date after a
    // change.
    AddDisposer(_sessionInfo->OnModeChanged().Subscribe([this](auto&&...) { SetSessionStartParam(); }));
    AddDisposer(_purchases->OnHandledRewardReceived().Subscribe([this](CampaignResult) {
        // A refill that is running is left to finish.
        if (!_refill->InProgress())
            _refill->UpdateAllRefillTarget();
    }));
}

template <class TEvent>
void PimbrelEventService::Log(TEvent event)
{
    // The properties go first, so that the event is logged with the present level and mode in
    // place.
    UpdateUserAnalytics();
    _analytics->LogEvent(std::move(event));
}

template <class TEvent>
Task<CampaignResult> PimbrelEventService::Tell(TEvent event, Parameters params)
{
    // The name is taken before the event is moved into the log; after that it could no longer be
    // read.
    auto spot = event.Name();
    Log(std::move(event));
    return _quellon->RequestCampaign(std::move(spot), std::move(params));
}

// Asks for a campaign without logging anything. Callers that want user properties or an event have
// to see to them first.
Task<CampaignResult> PimbrelEventService::Request(const char* spot, Parameters params)
{
    return _quellon->RequestCampaign(spot, std::move(params));
}

// ---- Where the player stands

bool PimbrelEventService::IsDailyChallenge() const
{
    return _sessionInfo->GameplayMode == Gameplay::GameplayMode::DailyChallenge;
}

void PimbrelEventService::UpdateUserAnalytics()
{
    _analytics->LogUserProperties({{"game_mode", _progress->CurrentModeName()},
                                   {"level", _progress->GetRealLevelNumber()},
                                   {"max_level", _progress->MaxLevel()}});
}

void PimbrelEventService::UpdateAnalyticsOfMode()
{
    // The daily challenge has a level number of its own, so its service writes the properties
    // instead.
    if (IsDailyChallenge())
        _dailyEvents->UpdateUserAnalytics(_dailyEvents->GetLevelNumber());
    else
        UpdateUserAnalytics();
}

auto PimbrelEventService::LevelParams() -> Parameters
{
    return {{"level_number"_parameter, _progress->GetRealLevelNumber()},
            {"level_attempts"_parameter, _progress->LevelAttempts()},
            {"level_max"_parameter, _progress->MaxLevel()},
            {"level_mode"_parameter, _progress->CurrentModeName()}};
}

auto PimbrelEventService::PlayerParams() const -> Parameters
{
    // Both have to hold. With LevelLockCount at 10, 9 passed levels give false even if a month can
    // be played.
    bool isDcOpen = _progress->LevelPassedTotal() >= _dailyConfig->LevelLockCount;
    // This is the highest level of regular play, not the level being played, which LevelParams
    // sends under the same key.
    return {{"level_number"_parameter, _progress->RegularModeMaxLevel()},
            {"dc_level_available"_parameter, IsAnyDcMonthPlayable() && isDcOpen}};
}

void PimbrelEventService::SetSessionStartParam()
{
    Parameters params{{"mode"_parameter, _progress->CurrentModeName()}};
    params.AddMissing(PlayerParams());
    // A cold and a hot start have separate spots, and either may come next.
    for (auto spot : {"session_start", "hot_session_start"})
        _campaigns->SetParams(spot, params);
}

void PimbrelEventService::SetMenuOpenWinScreenParam()
{
    _campaigns->SetParams(EventsName::MenuOpenWinScreen, PlayerParams());
}
void PimbrelEventService::SetWinScreenPromoParam()
{
    _campaigns->SetParams(EventsName::WinScreenPromo, PlayerParams());
}
void PimbrelEventService::SetCampaignClosedParam() { _campaigns->SetParams("campaign_closed", PlayerParams()); }
void PimbrelEventService::SetMenuAfterAreaParam() { _campaigns->SetParams("menu_after_area", PlayerParams()); }

// ---- The level

Task<CampaignResult> PimbrelEventService::LevelOpen()
{
    // The pause offers nothing that can't be used yet.
    _campaigns->SetParams(EventsName::PauseScreenPromo, PlayerParams());
    // The pause parameters above are set in both modes. The rest is for regular play; a daily
    // board asks for no campaign here.
    if (IsDailyChallenge()) {
        _dailyEvents->LevelOpened();
        return FinishedTask(CampaignResult::None);
    }
    // The source counts for one opening. Whoever opens a level from elsewhere sets it again
    // beforehand, or the next one is told as coming from the menu.
    auto source = std::exchange(GameplaySource, Pimbrel::GameplaySource::Menu);
    return Tell(LevelOpenEvent(_progress->GetRealLevelNumber(), _progress->LevelAttempts(), source,
                               _progress->MaxLevel(), _progress->CurrentMode()),
                {{"level_number"_parameter, _progress->GetRealLevelNumber()},
                 {"level_attempts"_parameter, _progress->LevelAttempts()},
                 {"source"_parameter, Utilities::EnumText(source)},
                 {"level_max"_parameter, _progress->MaxLevel()},
                 {"level_mode"_parameter, _progress->CurrentModeName()}});
}

Task<CampaignResult> PimbrelEventService::LevelStarted()
{
    return Tell(LevelStartedEvent(_progress->GetRealLevelNumber(), _progress->LevelAttempts(), _progress->MaxLevel(),
                                  _progress->CurrentMode()),
                LevelParams());
}

void PimbrelEventService::LevelCompleted(int moves)
{
    // Nobody waits for this campaign, so its result is dropped and the win goes on at once.
    Detach(Tell(LevelCompletedEvent(_progress->GetRealLevelNumber(), _progress->LevelAttempts(), _progress->MaxLevel(),
                                    _progress->CurrentMode(), moves),
                LevelParams()));
}

Task<CampaignResult> PimbrelEventService::LevelFailed()
{
    return Tell(LevelFailedEvent(_progress->GetRealLevelNumber(), _progress->LevelAttempts(), _progress->MaxLevel(),
                                 _progress->CurrentMode()),
                LevelParams());
}

Task<CampaignResult> PimbrelEventService::SublevelInter()
{
    if (_progress->CurrentMode() == Gameplay::ModesType::DailyChallenge)
        return FinishedTask(CampaignResult::None);
    UpdateUserAnalytics();
    // Here level_number is the count of passed boards, unlike the real level number sent by the
    // other level events.
    return Request(EventsName::SublevelCompleted, {{"level_number"_parameter, _progress->LevelPassedTotal()}});
}

// By this call the number has to be that of the next order: at 5, order 4 is told as completed.
void PimbrelEventService::OrderCompleted() { Log(OrderCompletedEvent(_progress->CurrentOrderNumber() - 1)); }

void PimbrelEventService::WrongMove(WrongMovedEvent::Type type)
{
    Log(WrongMovedEvent(_progress->GetRealLevelNumber(), type));
}

Task<CampaignResult> PimbrelEventService::BubbleTap()
{
    Log(BubbleTappedEvent());
    // The spot is named apart from the event, so the two names need not agree.
    return Request(EventsName::BubbleTap);
}

Task<CampaignResult> PimbrelEventService::GameScreenRestart()
{
    return Tell(GameScreenRestartEvent(_progress->CurrentMode(), _progress->GetRealLevelNumber()),
                {{"level_number"_parameter, _progress->GetRealLevelNumber()},
                 {"level_max"_parameter, _progress->MaxLevel()},
                 {"level_mode"_parameter, _progress->CurrentModeName()}});
}

void PimbrelEventService::GameScreenResume() { Log(GameScreenResumeEvent()); }

// ---- Its popups

Task<CampaignResult> PimbrelEventService::PauseScreenOpen()
{
    // Log would write the properties of regular play even on a daily board, so the event is logged
    // directly after the properties of the right mode.
    UpdateAnalyticsOfMode();
    _analytics->LogEvent(PauseScreenOpenEvent());
    return Request(EventsName::PauseScreenOpen);
}
Task<CampaignResult> PimbrelEventService::PauseScreenResume(int awaySeconds)
{
    return Tell(PauseScreenResumeEvent(awaySeconds), {{"away_time"_parameter, awaySeconds}});
}
Task<CampaignResult> PimbrelEventService::PauseScreenRestart() { return Tell(PauseScreenRestartEvent()); }
Task<CampaignResult> PimbrelEventService::PauseScreenMenu() { return Tell(PauseScreenMenuEvent()); }
void PimbrelEventService::PauseScreenPromoEvent()
{
    UpdateAnalyticsOfMode();
    // Inside the class the bare name means this method, so the event needs its namespace.
    _analytics->LogEvent(Pimbrel::PauseScreenPromoEvent());
}

Task<CampaignResult> PimbrelEventService::WinScreenOpen()
{
    // A win changes progress, so each set of parameters that depends on it is renewed before the
    // screen's own campaign is asked for.
    SetSessionStartParam();
    SetMenuOpenWinScreenParam();
    SetCampaignClosedParam();
    SetMenuAfterAreaParam();
    return Tell(WinScreenOpenEvent());
}
Task<CampaignResult> PimbrelEventService::WinScreenMenu() { return Tell(WinScreenMenuEvent()); }
Task<CampaignResult> PimbrelEventService::WinScreenNextLevel() { return Tell(WinScreenNextLevelEvent()); }

Task<> PimbrelEventService::LoseScreenOpen(bool isRewardedCampaignWithNoUI)
{
    UpdateUserAnalytics();
    // The campaign is waited for, and the screen is logged as open only when it is over. With a
    // rewarded campaign that has no UI the request is left out, but the event is still logged.
    if (!isRewardedCampaignWithNoUI)
        co_await Request(EventsName::LoseScreenOpen);
    _analytics->LogEvent(LoseScreenOpenEvent());
}
Task<CampaignResult> PimbrelEventService::LoseScreenRestart() { return Tell(LoseScreenRestartEvent()); }
Task<CampaignResult> PimbrelEventService::LoseScreenMenu() { return Tell(LoseScreenMenuEvent()); }

Task<CampaignResult> PimbrelEventService::TaskScreenOpen() { return Tell(TaskScreenOpenEvent()); }
Task<CampaignResult> PimbrelEventService::TaskScreenContinue() { return Tell(TaskScreenContinueEvent()); }
Task<CampaignResult> PimbrelEventService::TaskScreenClose() { return Tell(TaskScreenCloseEvent()); }

// ---- The daily challenge

bool PimbrelEventService::IsAnyDcMonthPlayable() const { return _dailyChallenge->IsAnyMonthPlayable(); }

void PimbrelEventService::DailyChallengeLevelCompleted() { _dailyEvents->BoardCompleted(); }

Task<> PimbrelEventService::DailyChallengeLoseScreenOpen(bool isRewardedCampaignWithNoUI)
{
    // Unlike the regular lose screen, this one logs no event of its own here.
    if (!isRewardedCampaignWithNoUI)
        co_await Request(EventsName::DailyChallengeLoseScreenOpen);
}

Task<CampaignResult> PimbrelEventService::DailyChallengePlayNextLevel()
{
    return Request(EventsName::DailyChallengePlayNextLevel);
}

// ---- The menu

Task<> PimbrelEventService::MenuStartEvents(Gameplay::GameplayMode mode)
{
    // Runs when this flow ends, by an exception too. It can't be done earlier, because the flows
    // below read MenuSource after they start.
    Subscription reset([this] { MenuSource = Pimbrel::MenuSource::Start; });
    if (mode == Gameplay::GameplayMode::Regular)
        co_await SendMenuStartEvents();
    else
        co_await SendMenuDailyChallengeModeStartEvents();
}

Task<> PimbrelEventService::SendMenuDailyChallengeModeStartEvents()
{
    // Coming from Start asks for nothing, and neither does a win while a chest is available.
    if (MenuSource == Pimbrel::MenuSource::PauseScreen)
        co_await _dailyEvents->DailyChallengeMenuFromPauseScreen();
    else if (MenuSource == Pimbrel::MenuSource::LoseScreen)
        co_await _dailyEvents->DailyChallengeMenuFromLoseScreen();
    else if (MenuSource == Pimbrel::MenuSource::WinScreen && !_dailyChests->IsAvailable()) // else the chest comes first
        co_await _dailyEvents->DailyChallengeMenuFromWinScreen();
}

Task<> PimbrelEventService::SendMenuStartEvents()
{
    // From the pause an event is logged along with the campaign; after a win only the campaign is
    // asked for. Other sources do nothing.
    if (MenuSource == Pimbrel::MenuSource::PauseScreen) {
        co_await PauseScreenMenu();
    } else if (MenuSource == Pimbrel::MenuSource::WinScreen) {
        UpdateUserAnalytics();
        co_await Request(EventsName::MenuOpenWinScreen, {{"mode"_parameter, _progress->CurrentModeName()}});
    }
}

void PimbrelEventService::MainScreenOpenedTrigger(Gameplay::GameplayMode mode)
{
    // In the daily challenge the call does nothing.
    if (mode == Gameplay::GameplayMode::Regular)
        Detach(Request(EventsName::MainScreenOpenedTrigger, {{"level_number"_parameter, _progress->MaxLevel()}}));
}

Task<CampaignResult> PimbrelEventService::HomeCoins() { return Tell(HomeCoinsEvent()); }

// Takes a function rather than a task, because a task gives one result and each retry needs a new
// one.
Task<CampaignResult> PimbrelEventService::CampaignResultHandler(std::function<Task<CampaignResult>()> request)
{
    for (;;) {
        auto result = co_await request();
        if (co_await ErrorResultHandler(result) != Core::ErrorResult::Retry)
            co_return result;
    }
}

Task<Core::ErrorResult> PimbrelEventService::ErrorResultHandler(CampaignResult result)
{
    // Any other result counts as closed without a popup, which also ends the loops that ask again
    // on Retry.
    if (result != CampaignResult::NoInternet && result != CampaignResult::Failed)
        co_return Core::ErrorResult::Closed;
    auto popup = co_await _errorPanel->LoadPanel();
    co_return co_await popup->ShowAndWaitForResult(result == CampaignResult::NoInternet ? Core::ErrorType::NoInternet
                                                                                        : Core::ErrorType::Failed);
}

// ---- Boosters

void PimbrelEventService::BoosterUsed(Type type)
{
    UpdateAnalyticsOfMode();
    _analytics->LogEvent(BoosterUsedEvent(_progress->GetRealLevelNumber(), type, _progress->CurrentModeName()));
}

auto PimbrelEventService::GetBoosterCampaign(Type type) const -> Handle
{
    // The event is made only for its name and isn't logged. As in the flows below, Revive throws
    // here.
    return _quellon->CampaignFor(BoosterEvent(type, false)->Name(), {}, true);
}

Task<bool> PimbrelEventService::RunBoosterTappedFlow(Type type, std::stop_token token)
{
    return RunBoosterBuyFlow(type, false, std::move(token));
}

Task<bool> PimbrelEventService::RunBoosterEmptyFlow(Type type, std::stop_token token)
{
    return RunBoosterBuyFlow(type, true, std::move(token));
}

Task<bool> PimbrelEventService::RunBoosterBuyFlow(Type type, bool isEmpty, std::stop_token token)
{
    UpdateAnalyticsOfMode();
    auto event = BoosterEvent(type, isEmpty);
    // Read before the event is moved into the log, as the request needs it afterwards.
    auto spot = event->Name();
    _analytics->LogEvent(std::move(*event));
    try {
        // Error popups are shown only for a tap. When the last one was just used, the player asked
        // for nothing and a failed offer passes quietly.
        auto result = co_await WaitFor(RequestBoosterCampaign(std::move(spot), token, !isEmpty), token);
        // Only a declined offer is followed by a second one, and its result replaces the first:
        // Declined then Applied gives true, Declined twice gives false. There is no third.
        if (result == CampaignResult::Declined)
            result = co_await WaitFor(BoosterPromoClosed(type, token), token);
        // An offer that was applied after the caller stopped waiting still counts as false.
        co_return result == CampaignResult::Applied && !token.stop_requested();
    } catch (const OperationCancelled&) {
        co_return false;
    }
}

Task<CampaignResult> PimbrelEventService::BoosterPromoClosed(Type type, std::stop_token token)
{
    UpdateAnalyticsOfMode();
    // Revive works here, unlike in the two flows above, because its row has a closing spot.
    return RequestBoosterCampaign(MomentsOf(type).promoClosed, std::move(token), false);
}

Task<CampaignResult> PimbrelEventService::RequestBoosterCampaign(std::string spot, std::stop_token token,
                                                                 bool showErrorPopups)
{
    auto campaign = _quellon->CampaignFor(spot);
    // Without a campaign the result is None, which the flow above turns into false.
    if (!campaign)
        co_return CampaignResult::None;
    // A reward and its multiplied part fly together.
    Subscription hold;
    // The hold has to be there before the campaign runs, or the first reward would fly on its own
    // before the multiplied part.
    if (WillMultiplyPopupShowAfterCampaign(*campaign))
        hold = _refill->TemporaryDisableRefill();
    auto result = co_await (showErrorPopups ? RequestCampaignAndHandleErrors(*campaign, token)
                                            : _quellon->RequestCampaign(*campaign, token));
    // Without Applied no multiplied part follows. The hold is released first, since the update is
    // meant to reach a refill that runs again. After Applied it lasts until this flow ends.
    if (hold && result != CampaignResult::Applied) {
        hold.Dispose();
        _refill->UpdateAllRefillTarget(); // a purchase may have been approved meanwhile
    }
    co_return result;
}

Task<CampaignResult> PimbrelEventService::RequestCampaignAndHandleErrors(Core::CampaignHandle campaign,
                                                                         std::stop_token token)
{
    for (;;) {
        auto result = co_await _quellon->RequestCampaign(campaign, token);
        // The check comes first, so a campaign that reported its own error brings up no popup and
        // can't be retried here. Retry asks for the same campaign again, not for a newly chosen
        // one.
        if (ShouldSkipErrorHandling(*campaign.Campaign, result) ||
            co_await ErrorResultHandler(result) != Core::ErrorResult::Retry)
            co_return result;
    }
}

bool PimbrelEventService::WillMultiplyPopupShowAfterCampaign(const Core::CampaignHandle& handle) const
{
    auto video = dynamic_cast<const Orbisk::RewardedVideoCampaign*>(handle.Campaign.get());
    // Needed before front() below, which may not be called on an empty list.
    if (!video || video->Products.empty())
        return false;
    // Looks ahead to the campaign that would answer this video's reward. The video isn't counted
    // yet, hence the 1: with a counter of 4 it asks as for the fifth.
    auto next = _quellon->CampaignFor(
        Core::PurchaseEventsNames::RewardReceived,
        Core::PurchaseMadeHandler::CreateArgumentsForRewardReceivedCampaign(
            handle.Placement, video->Name, video->Products.front()->Id, _profile->RewardedVideoCounter + 1),
        true);
    // Each step gives null when the one before it did or the type is another, so only a rewarded
    // video with the multiply screen gives true.
    auto nextVideo = next ? dynamic_cast<const Orbisk::RewardedVideoCampaign*>(next->Campaign.get()) : nullptr;
    auto screen = nextVideo ? dynamic_cast<const Orbisk::CustomCreative*>(nextVideo->Creative.get()) : nullptr;
    return screen && screen->ScreenId == MultiplyScreen;
}

auto PimbrelEventService::GetLoseScreenReviveCampaign() -> Handle
{
    // Finds the same campaign that LoseScreenRevive requests, without logging or running it.
    return _quellon->CampaignFor(EventsName::LoseScreenRevive);
}

Task<CampaignResult> PimbrelEventService::LoseScreenRevive(bool reviveAdsEnabled)
{
    UpdateUserAnalytics();
    auto request = Request(EventsName::LoseScreenRevive);
    _analytics->LogEvent(LoseScreenReviveEvent());
    // With ads the caller waits for the campaign, and its result decides. Without them the
    // campaign goes on unwatched, and the revive counts as applied at once, whatever becomes of
    // it.
    if (reviveAdsEnabled)
        return request;
    Detach(std::move(request));
    return FinishedTask(CampaignResult::Applied);
}

} // namespace Corvanne::Pimbrel

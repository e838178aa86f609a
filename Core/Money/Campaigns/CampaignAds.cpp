/*
 * Plays rewarded videos and interstitials for campaigns and turns what became of them into a
 * CampaignResult. Both go the same way: load through the mediator, perhaps under a cover, show
 * through Show, then log the event and ask for a follow-up campaign. A rewarded video ends in Pay,
 * which counts it in the profile and grants the reward once enough were watched. Impressions and
 * clicks are reported to the SDK on the way, and those of the banner through subscriptions made in
 * Construct.
 */
#include "Core/Money/Campaigns/CampaignAds.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/CampaignEvents.hpp"
#include "Core/Base/Device/AppEventRelay.hpp"
#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Money/Campaigns/SdkReport.hpp"
#include "Core/Money/Purchases/PurchaseHandler.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Panels/Advertisement/AdsCountdownPanel.hpp"
#include "Core/Panels/Advertisement/AdsMediator.hpp"
#include "Core/Panels/Advertisement/RewardLoadErrorPopup.hpp"
#include "Core/Panels/IPanel.hpp"
#include "SceneUtilities/InputUtility.hpp"

namespace Corvanne::Core {

using Orbisk::OrbiskManager;

namespace {

// Covers the screen until it is told to go.
Task<Handle<Panel>> Cover(IPanel<Panel>* loader)
{
    if (!loader)
        co_return nullptr;
    auto panel = co_await loader->LoadPanel();
    // With both flags set the cover comes and goes without an animation, so it doesn't add to the
    // wait.
    panel->InstantShow = panel->InstantHide = true;
    co_await panel->ShowAsync();
    co_return panel;
}

void Uncover(const Handle<Panel>& cover)
{
    if (cover)
        cover->Hide();
}

} // namespace

// The banner comes and goes by itself; the campaign behind it has to hear of it.
void CampaignAds::Construct()
{
    using enum Orbisk::CampaignType;
    _disposers += _mediator->OnBannerEvent().Subscribe([](const AdShowResult& result) {
        TellSdk([&] {
            if (result.Impression)
                OrbiskManager::TrackAdsImpression(Banner, *result.Impression);
            else
                OrbiskManager::TrackImpressionFailFor(Banner, result.Error);
        });
    });
    _disposers += _mediator->OnBannerClicked().Subscribe(
        [](const Orbisk::IAdsImpression&) { TellSdk([] { OrbiskManager::TrackAdsClickFor(Banner); }); });
}

Task<CampaignResult> CampaignAds::PlayRewardedVideo(PurchaseInfo reward, std::stop_token token)
{
    // A second request leaves here, before the guard below exists, so it can't clear the flag of
    // the video that is under way.
    if (std::exchange(_isPlaying, true))
        co_return CampaignResult::None;
    Subscription end([this] { _isPlaying = false; });
    auto& spot = reward.Placement;
    _analytics->LogEvent(RewardedVideoRequestEvent(spot));
    AdShowResult shown;
    if (auto loaded = co_await LoadRewardedVideo(token); loaded.State == AdLoadState::Loaded)
        shown = co_await Show(&IAdsMediator::ShowRewardedVideoAsync, spot, reward.Campaign);
    else if (loaded.State == AdLoadState::Canceled)
        co_return CampaignResult::Aborted;
    else
        shown = {.State = _network->IsNetworkReachable() ? AdShowState::NotReady : AdShowState::NoInternet,
                 .Error = loaded.Error};

    switch (shown.State) {
    case AdShowState::Showed:
        _analytics->LogEvent(RewardedVideoEvent(spot));
        _quellon->AskAfterwards(_config->RewardedVideoShowedEvent, {spot, reward.Campaign});
        co_return Pay(reward);
    case AdShowState::Closed:
        co_return CampaignResult::Declined;
    case AdShowState::NoInternet:
        co_return CampaignResult::NoInternet;
    case AdShowState::Canceled:
        co_return CampaignResult::Canceled;
    // A video that wasn't ready ends here too, as does one that failed while it was shown.
    default:
        _analytics->LogEvent(RewardedVideoFailedEvent(spot, shown.Error, reward.Campaign->Name));
        _quellon->AskAfterwards(_config->RewardedVideoFailedEvent, {spot, reward.Campaign});
        if (_rewardError) {
            auto popup = co_await _rewardError->LoadPanel();
            co_await popup->ShowAndWaitForResult();
        }
        co_return CampaignResult::Failed;
    }
}

Task<AdLoadResult> CampaignAds::LoadRewardedVideo(std::stop_token token)
{
    auto loading = AdsMediator::LoadRewardVideoAsync(*_mediator, _config->RewardTimeout, std::move(token));
    // A video that is ready at once needs neither a cover nor blocked input, which would just
    // flicker.
    if (loading.IsFinished())
        co_return co_await loading;
    // Input stays blocked until this coroutine ends, so nothing can be pressed before the cover
    // stands or while the video loads.
    auto block = Utilities::InputUtility::DisableEventSystem();
    auto cover = co_await Cover(_rewardLoader);
    auto loaded = co_await loading;
    Uncover(cover);
    co_return loaded;
}

// The advertisement takes the focus; nobody must take that for the player leaving.
Task<AdShowResult> CampaignAds::Show(ShowOperation show, std::string placement, Orbisk::CampaignPtr campaign)
{
    // Held in the coroutine's frame, so pause and focus events are kept back until the mediator
    // has returned its result.
    auto events = _events->HoldPauseAndFocusEvents();
    // The type is copied into the callbacks, so they don't depend on the campaign pointer.
    auto displayed = [type = campaign->Type](const Orbisk::IAdsImpression& impression) {
        TellSdk([&] { OrbiskManager::TrackAdsImpression(type, impression); });
    };
    auto clicked = [type = campaign->Type](const Orbisk::IAdsImpression&) {
        TellSdk([&] { OrbiskManager::TrackAdsClickFor(type); });
    };
    co_return co_await ((*_mediator).*show)(std::move(placement), displayed, clicked);
}

// Whoever asks for the next offer must find the video counted and the player paid.
CampaignResult CampaignAds::Pay(const PurchaseInfo& reward)
{
    auto product = std::dynamic_pointer_cast<const Orbisk::RewardProduct>(reward.Product);
    bool isEarned = false;
    // The counters, the reward and the save belong to one commit.
    _profileService->Commit([&] {
        _profile->RewardedVideoCounter = _profile->RewardedVideoCounter + 1;
        auto& watched = _profile->RewardedProducts[reward.ProductId()];
        watched = watched + 1;
        // The reward falls due at each multiple of Count. With Count 3 the first and second video
        // give Showed, the third gives Applied, and so does the sixth. A missing product or a
        // Count of 0 is taken as 1, which also avoids a division by zero, so each video pays.
        isEarned = watched % std::max(product ? product->Count : 1, 1) == 0;
        if (isEarned) {
            TellSdk([&] { OrbiskManager::TrackRewardGranted(reward.ProductId()); });
            _purchases->ApplyPurchase(reward);
        }
        _profile->Save();
    });
    return isEarned ? CampaignResult::Applied : CampaignResult::Showed;
}

// ---- Interstitials

Task<CampaignResult> CampaignAds::PlayInterstitial(CampaignHandle campaign, std::stop_token token)
{
    auto interstitial = std::dynamic_pointer_cast<const Orbisk::InterstitialCampaign>(campaign.Campaign);
    // Asked before the load, so that a player without ads doesn't wait for one.
    if (IsFreeOfAds())
        co_return CampaignResult::None;
    auto loaded = co_await LoadInterstitial(interstitial->Screen, token);
    if (loaded.State == AdLoadState::Canceled)
        co_return CampaignResult::Aborted;
    // Starts as not ready with the error of the load, so that a failed load and a failed show meet
    // in the same branch below.
    AdShowResult shown{.State = AdShowState::NotReady, .Error = loaded.Error};
    if (loaded.State == AdLoadState::Loaded) {
        // The announcement comes after the load, so the player isn't told of an advertisement that
        // can't be shown.
        if (!co_await Announce(interstitial->Screen)) {
            _quellon->AskAfterwards(QuellonConfig::InterNotifierCloseButton, campaign);
            co_return CampaignResult::Declined;
        }
        auto cover = co_await Cover(_interInform);
        shown = co_await Show(&IAdsMediator::ShowInterVideoAsync, campaign.Placement, campaign.Campaign);
        Uncover(cover);
    }
    // A cancelled show counts neither as a failure nor as a watched video, and asks for no
    // follow-up.
    if (shown.State == AdShowState::Canceled)
        co_return CampaignResult::Canceled;
    if (shown.State != AdShowState::Showed) {
        _analytics->LogEvent(InterstitialFailedEvent(campaign.Placement, shown.Error, campaign.Campaign->Name));
        _quellon->AskAfterwards(_config->InterstitialFailedEvent, campaign);
        co_return CampaignResult::Failed;
    }
    _analytics->LogEvent(InterstitialAdEvent(campaign.Placement));
    _profile->InterVideoCounter = _profile->InterVideoCounter + 1;
    _profile->Save();
    _quellon->AskAfterwards(_config->InterstitialShowedEvent, campaign);
    co_return CampaignResult::Showed;
}

bool CampaignAds::IsFreeOfAds() const
{
    // Either is enough: the purchase that removes ads for good, or an active subscription.
    return _wallet->NonConsumables.Get(NonConsumableType::NoAds) || Orbisk::IsActive(_wallet->Subscription.Status());
}

Task<AdLoadResult> CampaignAds::LoadInterstitial(std::shared_ptr<const Orbisk::ISplashScreen> splash,
                                                 std::stop_token token)
{
    auto loader = dynamic_cast<const Orbisk::LoaderSplash*>(splash.get());
    if (!loader) {
        auto popup = dynamic_cast<const Orbisk::PopupSplash*>(splash.get());
        auto none = dynamic_cast<const Orbisk::NoSplash*>(splash.get());
        // Without a loader screen nothing covers the wait. The timeout comes from the popup or
        // from the empty splash; another kind of splash, or none, gives 0.
        auto timeout = popup ? popup->Timeout : none ? none->Timeout : 0;
        co_return co_await AdsMediator::LoadInterVideoAsync(*_mediator, timeout, token);
    }
    auto cover = co_await Cover(_interLoader);
    // The delay is made before the load and awaited after it, so a quick load doesn't make the
    // cover flash. With a MinTime of 2 and a load of half a second, it stays for at least 2.
    auto seen = TryDelay(loader->MinTime, token);
    auto loaded = co_await AdsMediator::LoadInterVideoAsync(*_mediator, loader->MaxTime, token);
    co_await seen;
    Uncover(cover);
    co_return loaded;
}

Task<bool> CampaignAds::Announce(std::shared_ptr<const Orbisk::ISplashScreen> splash)
{
    auto popup = dynamic_cast<const Orbisk::PopupSplash*>(splash.get());
    // Without a popup splash or a countdown panel there is nothing to refuse, so the advertisement
    // goes ahead.
    if (!popup || !_interCountdown)
        co_return true;
    auto panel = co_await _interCountdown->LoadPanel();
    // A MaxTime above 0 caps the countdown: Time 5 with MaxTime 3 gives 3, while MaxTime 0 leaves
    // 5.
    auto seconds = popup->MaxTime > 0 ? std::min(popup->Time, popup->MaxTime) : popup->Time;
    // The player may leave if the splash isn't forced and the config shows the close button as
    // well; one of the two isn't enough.
    AdsCountdownArgs countdown{.Seconds = seconds, .CanLeave = !popup->IsForced && _config->VisibleCloseInterButton};
    co_return co_await panel->ShowAndWaitForResult(countdown) == AdsCountdownResult::Finished;
}

} // namespace Corvanne::Core

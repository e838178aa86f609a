/*
 * Starts the advertisement SDK in the background, hands video calls to two MaxVideo objects and
 * keeps the banner in step with its conditions. StartSdk moves _mediatorState from
 * WaitingForNetwork through Initializing to Working, and only then may RefreshBanner act. Changes
 * of the network, the purchases, the hiders, the requirement or that state lead to RefreshBanner,
 * which compares the wish with _bannerActive and calls the SDK only if they differ.
 */
#include "Core/Outside/Max/MaxMediator.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/DataConsent.hpp"
#include "Core/Base/Services/BuildInfo.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Outside/Banner/IBannerAdFilter.hpp"
#include "Core/Outside/Consent/UserConsent.hpp"
#include "Core/Outside/Consent/UsercentricsConsent.hpp"
#include "Core/Outside/Max/IPrebidSdk.hpp"
#include "Core/Outside/Max/MaxMediatorConfig.hpp"
#include "Core/Outside/Max/MaxVideo.hpp"
#include "Engine/Application.hpp"
#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Core {

using enum MaxAdFormat;

namespace {

// Elsewhere no bids are loaded and there is no banner, so BannerHeight is 0 there.
bool IsPhone() { return Application::Platform() != PlatformKind::Other; }
bool IsDevelopmentBuild() { return BuildInfo::Type() == BuildType::Development; }

} // namespace

void MaxMediator::Construct()
{
    // Both are made before the SDK starts, so early video calls already have an object to go to.
    // They share the task that StartSdk completes through _sdkStart.
    _rewarded = _container->Make<MaxVideo>(Rewarded, _sdkStart.GetTask());
    _interstitial = _container->Make<MaxVideo>(Interstitial, _sdkStart.GetTask());
}

// ---- The start

Task<> MaxMediator::InitializeAsync(std::stop_token)
{
    // The order matters: the SDK has its settings before it starts, and the banner's subscriptions
    // stand before StartSdk changes the state they listen to.
    SetUpSdk();
    FollowBannerConditions();
    Detach(StartSdk());
    return FinishedTask();
}

void MaxMediator::SetUpSdk()
{
    // Only development builds log in detail: on a phone they do so in any case, elsewhere only
    // with EnableLogging.
    _sdk->SetVerboseLogging(IsDevelopmentBuild() && (IsPhone() || _config->EnableLogging));
    _sdk->SetMuted(IsMuted(_profile->Music));
    for (auto parameter : {"return_audio_focus", "disable_audio_session", "enable_black_screen_fixes"})
        _sdk->SetExtraParameter(parameter, "true");
    // The user's id goes out only with consent. Both are told anew at each change of the GDPR
    // state, so a withdrawal reaches the SDK as well.
    AddDisposer(_profile->Gdpr.Subscribe([this](GdprState) {
        bool isGiven = DataConsent::IsGiven(*_profile);
        _sdk->SetHasUserConsent(isGiven);
        _sdk->SetUserId(isGiven ? _userInfo->Id() : "");
    }));
}

Task<> MaxMediator::StartSdk()
{
    auto token = Disposers().Token();
    _mediatorState = MediatorState::WaitingForNetwork;
    // Asks once a second for as long as it takes; only the token ends the wait early.
    while (!_network->IsNetworkReachable())
        co_await Delay(1, token);
    _mediatorState = MediatorState::Initializing;
    // The start is awaited only after the bids are requested, so the two run side by side and slow
    // bids don't hold up the SDK.
    auto starting = _sdk->Start();
    if (IsPhone())
        LoadBids();
    _countryCode = co_await WaitFor(starting, token);
    // If the SDK doesn't know the country, UserInfo keeps what it has.
    if (!_countryCode.empty())
        _userInfo->CountryCode = _countryCode;
    // Completes the task that both videos were given, before their first loads below. The change
    // to Working then brings the first banner decision.
    _sdkStart.TrySet();
    _mediatorState = MediatorState::Working;
    Detach(_rewarded->Load());
    Detach(_interstitial->Load());
}

void MaxMediator::LoadBids()
{
    if (auto& id = _config->AmazonAppId(); id.empty()) {
        // Only phones get here, so whatever isn't an iPhone counts as Android.
        auto platform = Application::Platform() == PlatformKind::IPhone ? "iOS" : "Android";
        LogError(fmt::format("You used define AMAZON, but not set key in config for platform {}", platform));
    } else {
        _prebids->Initialize(id);
        _prebids->SetAdNetworkInfo("MAX");
        _prebids->EnableLogging(IsDevelopmentBuild());
        AddDisposer(_profile->AmazonTestMode.Subscribe([this](bool isOn) { _prebids->EnableTesting(isOn); }));
    }
    Detach(LoadBid(Interstitial, 320, 480));
    Detach(LoadBid(Rewarded, 320, 480));
    bool isTablet = _sdk->IsTablet();
    Detach(LoadBid(Banner, isTablet ? 728 : 320, isTablet ? 90 : 50));
}

// Asks for one bid and attaches the answer to the requests of the format's unit. A refusal is
// passed on too: IsBid chooses the key, and the content is either the bid or the reason for none.
Task<> MaxMediator::LoadBid(MaxAdFormat format, int width, int height)
{
    auto& slot = _config->AmazonSlotId(format, _sdk->IsTablet());
    // A format without a slot in the config takes no part in bidding, and its unit gets no extra
    // parameter.
    if (slot.empty())
        co_return;
    auto kind = format == Banner ? PrebidKind::Banner : PrebidKind::Video;
    auto answer = co_await WaitFor(_prebids->LoadBid(kind, width, height, slot), Disposers().Token());
    _sdk->SetLocalExtraParameter(format, _config->AdUnitId(format),
                                 answer.IsBid ? "amazon_ad_response" : "amazon_ad_error", answer.Content);
}

void MaxMediator::Terminate()
{
    // Has to come before the flag is cleared, since the flag alone tells that there is a banner to
    // hide.
    if (_bannerActive)
        _sdk->HideBanner(_config->AdUnitId(Banner));
    _bannerActive = false;
    // The subscriptions still stand here. With this state RefreshBanner returns early, so no late
    // change can bring the banner back.
    _mediatorState = MediatorState::Disabled;
    _rewarded->Terminate();
    _interstitial->Terminate();
    Service::Terminate();
}

// ---- Videos

bool MaxMediator::IsRewardedVideoReady() const { return _rewarded->IsReady(); }
bool MaxMediator::IsInterVideoReady() const { return _interstitial->IsReady(); }
Task<AdLoadResult> MaxMediator::LoadRewardVideoAsync() { return _rewarded->Load(); }
Task<AdLoadResult> MaxMediator::LoadInterVideoAsync() { return _interstitial->Load(); }

Task<AdShowResult> MaxMediator::ShowRewardedVideoAsync(std::string placement, OnImpression displayed,
                                                       OnImpression clicked)
{
    return _rewarded->Show(std::move(placement), std::move(displayed), std::move(clicked));
}

Task<AdShowResult> MaxMediator::ShowInterVideoAsync(std::string placement, OnImpression displayed, OnImpression clicked)
{
    return _interstitial->Show(std::move(placement), std::move(displayed), std::move(clicked));
}

// ---- The banner

bool MaxMediator::CanHaveBanner() const { return IsPhone() && !_config->AdUnitId(Banner).empty(); }

int MaxMediator::BannerHeight() const
{
    if (!CanHaveBanner())
        return 0;
    // Device-independent height times density, with the fraction cut off: 10 additional and a
    // density of 2.625 give a phone (10 + 50) * 2.625 = 157.5, so 157 pixels. The result doesn't
    // depend on whether the banner is shown just now, so a layout built on it stays put.
    auto height = _quellonConfig->BannerBackgroundAdditionalHeight + (_sdk->IsTablet() ? 90.f : 50.f);
    return static_cast<int>(_sdk->ScreenDensity() * height);
}

Color MaxMediator::BannerBackgroundColor() const { return _config->BannerBackgroundColor; }
Color MaxMediator::BannerCloseColor() const { return _config->BannerCloseColor; }

Subscription MaxMediator::TemporaryDisableBanner()
{
    *_bannerHiders = *_bannerHiders + 1;
    // Captures the counter and not the service, so disposing works after the service is gone. The
    // check keeps the count from going below zero, for example after ForgetBannerHiders.
    return Subscription([hiders = _bannerHiders] {
        if (*hiders < 1)
            Log::Error("DisposableCounter - unable to decrease value because it will be negative!");
        else
            *hiders = *hiders - 1;
    });
}

void MaxMediator::FollowBannerConditions()
{
    auto refresh = [this](auto&&) { RefreshBanner(); };
    AddDisposer(_network->Reachability().SubscribeChanges(refresh));
    AddDisposer(_mediatorState.SubscribeChanges(refresh));
    AddDisposer(_bannerRequired.SubscribeChanges(refresh));
    AddDisposer(_profile->SubscriptionStatus.SubscribeChanges(refresh));
    AddDisposer(_wallet->NonConsumables.Get(NonConsumableType::NoAds).SubscribeChanges(refresh));
    AddDisposer(_bannerHiders->SubscribeChanges([this](int) { Detach(RefreshBannerInNextFrame()); }));
    AddDisposer(_sdk->OnAdEvent().Subscribe([this](const MaxAdEvent& event) {
        if (event.Format == Banner)
            OnAdEvent(event);
    }));
}

// One popup that follows another would make it flicker.
Task<> MaxMediator::RefreshBannerInNextFrame()
{
    // If one popup closes and the next opens within a frame, the count goes 1, 0, 1. Both
    // refreshes then find 1, the banner is still unwanted and the SDK isn't called.
    co_await NextFrame(Disposers().Token());
    RefreshBanner();
}

// Leaves out the network, which matters for showing but not for hiding. The filter is optional,
// and without one nothing is vetoed.
bool MaxMediator::IsBannerWanted() const
{
    return CanHaveBanner() && _bannerRequired && *_bannerHiders <= 0 &&
           !_wallet->NonConsumables.Get(NonConsumableType::NoAds) && !_wallet->Subscription.IsActive() &&
           (!_bannerFilter || _bannerFilter->IsBannerAllowed());
}

void MaxMediator::RefreshBanner()
{
    // Asking may change the answer, which refreshes the banner, too. So it comes first.
    bool isOnline = _network->IsNetworkReachable();
    // Changes that come too early aren't lost: the switch to Working refreshes again and reads all
    // conditions afresh.
    if (_mediatorState != MediatorState::Working)
        return;
    bool isWanted = IsBannerWanted();
    // Offline, a new banner has to wait until the network's change calls this again. One already
    // shown stays, and an unwanted one is still hidden.
    if (isWanted == _bannerActive || (isWanted && !isOnline))
        return;
    auto& unit = _config->AdUnitId(Banner);
    isWanted ? _sdk->ShowBanner(unit) : _sdk->HideBanner(unit);
    _bannerActive = isWanted;
}

// Translates the SDK's banner events for the game. Loaded counts as Showed, because ShowBanner
// loads and shows in one go. LoadFailed is logged and published as a mediator error but leaves
// _bannerActive as it is.
void MaxMediator::OnAdEvent(const MaxAdEvent& event)
{
    if (event.Kind == MaxAdEventKind::Clicked)
        _onBannerClicked.Publish(*MaxVideo::MakeImpression(event.Ad));
    if (event.Kind == MaxAdEventKind::Loaded)
        _onBannerEvent.Publish({.State = AdShowState::Showed, .Impression = MaxVideo::MakeImpression(event.Ad)});
    if (event.Kind != MaxAdEventKind::LoadFailed)
        return;
    auto& unit = _config->AdUnitId(Banner);
    LogError(fmt::format("Banner with id {} failed to display:\n{}", unit, event.Error.ToString()));
    _onBannerEvent.Publish(AdShowResult::MediatorError(
        fmt::format("Failed to display banner. ErrorCode: {} for adUnitId {}", event.Error.Code, unit)));
}

} // namespace Corvanne::Core

/*
 * Offers rewarded videos, interstitials and a banner to the game through IAdsMediator. Videos are
 * requested directly and handled by one MaxVideo for each format. The banner is steered
 * indirectly: callers state a wish through IsBannerRequired or hold a Subscription from
 * TemporaryDisableBanner, and the mediator weighs this against purchases, network and filter. The
 * outcome can be observed in IsBannerActive and the two banner subjects.
 */
#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Core/Panels/Advertisement/IAdsMediator.hpp"

namespace Corvanne::Core {

class AnalyticsService;
class CommonProfile;
class ConfigService;
class MaxMediatorConfig;
class MaxVideo;
class NetworkService;
class QuellonConfig;
class UserConsent;
class UserInfo;
class UsercentricsConsent;
class Wallet;
enum class MaxAdFormat;
struct IBannerAdFilter;
struct IMaxSdk;
struct IPrebidSdk;
struct MaxAdEvent;

// Gets advertisements through an outside SDK. It is ready long before one of them is: the SDK starts once there is a
// connection.
class MaxMediator final : public Service, public IAdsMediator {
public:
    // Passed through in this order during the start; Terminate leads back to Disabled, which is
    // also the value before the start. The banner is refreshed only in Working.
    enum class MediatorState { Disabled, WaitingForNetwork, Initializing, Working };

    // Writable for callers, but only a wish: setting it to true shows nothing while another
    // condition stands against the banner.
    Property<bool>& IsBannerRequired() override { return _bannerRequired; }
    const Property<bool>& IsBannerActive() const override { return _bannerActive; }
    const Subject<const AdShowResult&>& OnBannerEvent() const override { return _onBannerEvent; }
    const Subject<const Orbisk::IAdsImpression&>& OnBannerClicked() const override { return _onBannerClicked; }
    int BannerHeight() const override;
    Color BannerBackgroundColor() const override;
    Color BannerCloseColor() const override;
    // Calls are counted, so after two of them the banner stays hidden until both subscriptions are
    // disposed.
    Subscription TemporaryDisableBanner() override;

    bool IsRewardedVideoReady() const override;
    bool IsInterVideoReady() const override;
    Task<AdLoadResult> LoadRewardVideoAsync() override;
    Task<AdLoadResult> LoadInterVideoAsync() override;
    Task<AdShowResult> ShowRewardedVideoAsync(std::string placement, OnImpression displayed,
                                              OnImpression clicked) override;
    Task<AdShowResult> ShowInterVideoAsync(std::string placement, OnImpression displayed,
                                           OnImpression clicked) override;

    // ---- For the debug menu
    const std::string& CountryCode() const { return _countryCode; } // empty until the SDK has started
    int BannerHidersCount() const { return *_bannerHiders; }
    // Subscriptions handed out earlier stay alive. One that is disposed while the count is 0 logs
    // an error and leaves it at 0.
    void ForgetBannerHiders() { *_bannerHiders = 0; }

    std::string LogTag() const override { return "MaxMediator"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;
    void Terminate() override;

private:
    void Construct() override;
    void SetUpSdk();
    Task<> StartSdk();
    void LoadBids();
    Task<> LoadBid(MaxAdFormat format, int width, int height);

    bool CanHaveBanner() const;
    bool IsBannerWanted() const;
    void FollowBannerConditions();
    void RefreshBanner();
    Task<> RefreshBannerInNextFrame();
    void OnAdEvent(const MaxAdEvent& event);

    Property<MediatorState> _mediatorState{MediatorState::Disabled};
    // Completed once by StartSdk; both videos hold its task from Construct on.
    CompletionSource<> _sdkStart;
    std::string _countryCode;
    std::shared_ptr<MaxVideo> _rewarded, _interstitial;
    // _bannerActive tells what the SDK was last asked to do, not whether a picture is visible: it
    // stays true after a failed load.
    Property<bool> _bannerRequired, _bannerActive;
    // Whoever hides the banner may outlive the service.
    std::shared_ptr<Property<int>> _bannerHiders = std::make_shared<Property<int>>(0);
    Subject<const AdShowResult&> _onBannerEvent;
    Subject<const Orbisk::IAdsImpression&> _onBannerClicked;

    Need<Container> _container{this};
    Need<IMaxSdk> _sdk{this};
    Need<IPrebidSdk> _prebids{this};
    // A pointer, since there may be no filter; IsBannerWanted checks for that before asking it.
    Need<IBannerAdFilter*> _bannerFilter{this};
    Need<MaxMediatorConfig> _config{this};
    Need<QuellonConfig> _quellonConfig{this};
    Need<CommonProfile> _profile{this};
    Need<Wallet> _wallet{this};
    Ready<UserInfo> _userInfo{this};
    Ready<NetworkService> _network{this};
    After<UserConsent, AnalyticsService, UsercentricsConsent, ConfigService> _after{this};
};

} // namespace Corvanne::Core

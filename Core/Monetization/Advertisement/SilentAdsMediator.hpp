#pragma once

#include "Core/App/Services/Service.hpp"
#include "Core/Monetization/Advertisement/IAdsMediator.hpp"

#include <memory>

namespace Corvanne::Core {

class AdsCountdownPanel;
class NetworkService;
template <class TPanel>
class IPanel;

// Has no advertisements of other makers. Videos are a card that says so, so that offers can be tried anywhere, without
// a connection too. Of the banner it only keeps account of who wants it and who hides it.
class SilentAdsMediator : public Service, public IAdsMediator {
public:
    SilentAdsMediator();
    ~SilentAdsMediator() override;

    Property<bool>& IsBannerRequired() override { return _isBannerRequired; }
    int BannerHeight() const override { return 0; }
    Subscription TemporaryDisableBanner() override;
    int HidersCount() const { return *_hiders; }

    bool IsRewardedVideoReady() const override { return true; }
    bool IsInterVideoReady() const override { return true; }
    Task<AdLoadResult> LoadRewardVideoAsync() override;
    Task<AdLoadResult> LoadInterVideoAsync() override;
    Task<AdShowResult> ShowRewardedVideoAsync(std::string placement, OnImpression displayed,
                                              OnImpression clicked) override;
    Task<AdShowResult> ShowInterVideoAsync(std::string placement, OnImpression displayed,
                                           OnImpression clicked) override;

private:
    Task<AdShowResult> Show(std::string format, OnImpression displayed);

    Property<bool> _isBannerRequired;
    std::shared_ptr<int> _hiders = std::make_shared<int>(0); // who hides the banner may outlive the service
    bool _isShowing = false;
    Need<NetworkService*> _network{this};
    Need<IPanel<AdsCountdownPanel>*, "TestAdvertisement"> _card{this};
};

} // namespace Corvanne::Core

/*
 * Stands in for the ads service where none should be shown. Questions about readiness get false,
 * loads finish with an error and shows with NotReady, all without waiting, and the impression
 * callbacks are not called. The one thing with a state of its own is the count of banner hiders,
 * which tests read to see whether each hold was given back.
 */
#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Core/Panels/Advertisement/IAdsMediator.hpp"

namespace Corvanne::Core {

// Has no advertisements. It only keeps account of who wants the banner and who hides it.
class SilentAdsMediator : public Service, public IAdsMediator {
public:
    Property<bool>& IsBannerRequired() override { return _isBannerRequired; }
    const Property<bool>& IsBannerActive() const override { return _isBannerActive; }
    const Subject<const AdShowResult&>& OnBannerEvent() const override { return _onBannerEvent; }
    const Subject<const Orbisk::IAdsImpression&>& OnBannerClicked() const override { return _onBannerClicked; }
    int BannerHeight() const override { return 0; }
    Color BannerBackgroundColor() const override { return {}; }
    Color BannerCloseColor() const override { return {}; }
    // Raises the count until the returned Subscription is disposed. Two holders make 2, and the
    // banner counts as free again only when both have let go.
    Subscription TemporaryDisableBanner() override
    {
        ++*_hiders;
        return Subscription([hiders = _hiders] { --*hiders; });
    }
    int HidersCount() const { return *_hiders; }

    bool IsRewardedVideoReady() const override { return false; }
    bool IsInterVideoReady() const override { return false; }
    // The task is already finished, so whoever awaits it meets the error without a frame being
    // played.
    Task<AdLoadResult> LoadRewardVideoAsync() override { return FinishedTask(AdLoadResult::MediatorError("none")); }
    Task<AdLoadResult> LoadInterVideoAsync() override { return LoadRewardVideoAsync(); }
    Task<AdShowResult> ShowRewardedVideoAsync(std::string, OnImpression, OnImpression) override
    {
        return FinishedTask(AdShowResult::NotReady());
    }
    Task<AdShowResult> ShowInterVideoAsync(std::string, OnImpression, OnImpression) override
    {
        return FinishedTask(AdShowResult::NotReady());
    }

private:
    Property<bool> _isBannerRequired, _isBannerActive;
    Subject<const AdShowResult&> _onBannerEvent;
    Subject<const Orbisk::IAdsImpression&> _onBannerClicked;
    std::shared_ptr<int> _hiders = std::make_shared<int>(0); // whoever hides the banner may outlive the service
};

} // namespace Corvanne::Core

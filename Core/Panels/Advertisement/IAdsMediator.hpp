#pragma once

#include "Core/Panels/Advertisement/AdResults.hpp"
#include "Engine/Math/Vector.hpp"
#include "Engine/Observables/Property.hpp"

#include <functional>

namespace Corvanne::Core {

// The one way to advertisements: the banner below the screen, videos that pay a reward, and interstitials.
struct IAdsMediator {
    using OnImpression = std::function<void(const Orbisk::IAdsImpression& impression)>;

    // The banner shows only while the game wants one.
    virtual Property<bool>& IsBannerRequired() = 0;
    // Whether one stands there, or is on its way.
    virtual const Property<bool>& IsBannerActive() const = 0;
    // One was loaded or couldn't be.
    virtual const Subject<const AdShowResult&>& OnBannerEvent() const = 0;
    virtual const Subject<const Orbisk::IAdsImpression&>& OnBannerClicked() const = 0;
    // Of the room that a banner takes, in pixels; 0 where there can be none.
    virtual int BannerHeight() const = 0;
    virtual Color BannerBackgroundColor() const = 0;
    virtual Color BannerCloseColor() const = 0;
    // Nobody sees the banner as long as anybody holds one of these.
    virtual Subscription TemporaryDisableBanner() = 0;

    // Something is loaded and can be shown now.
    virtual bool IsRewardedVideoReady() const = 0;
    virtual bool IsInterVideoReady() const = 0;
    virtual Task<AdLoadResult> LoadRewardVideoAsync() = 0;
    virtual Task<AdLoadResult> LoadInterVideoAsync() = 0;
    // End when the player is back in the game. Displayed is called when the advertisement is seen, clicked at every tap
    // on it.
    virtual Task<AdShowResult> ShowRewardedVideoAsync(std::string placement, OnImpression displayed,
                                                      OnImpression clicked) = 0;
    virtual Task<AdShowResult> ShowInterVideoAsync(std::string placement, OnImpression displayed,
                                                   OnImpression clicked) = 0;
    virtual ~IAdsMediator() = default;
};

} // namespace Corvanne::Core

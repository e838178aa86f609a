#pragma once

#include "Engine/Observables/Property.hpp"

namespace Corvanne::Core {

// The one way to advertisements. Here is what screens need of it: room for the banner, and its absence.
struct IAdsMediator {
    // The banner shows only while the game wants one.
    virtual Property<bool>& IsBannerRequired() = 0;
    // In pixels; 0 while there is none.
    virtual int BannerHeight() const = 0;
    // Nobody sees the banner as long as anybody holds one of these.
    virtual Subscription TemporaryDisableBanner() = 0;
    virtual ~IAdsMediator() = default;
};

} // namespace Corvanne::Core

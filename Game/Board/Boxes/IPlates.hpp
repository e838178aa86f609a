#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Property.hpp"

namespace Corvanne::Pimbrel {

// The plates, each of which opens one locked extra slot, as the board sees them: how many there are, and the offers by
// which the player gets more. The session binds one over the wallet and the game's offers.
struct IPlates {
    virtual ~IPlates() = default;
    // What the player owns.
    virtual int Count() const = 0;
    // What counters show: it lags behind while bought plates are still flying.
    virtual const Property<int>& ShownCount() const = 0;
    // Whether a plate can be had for watching a video.
    virtual bool HasRewardedVideo() const = 0;
    // Whether a player without a plate would be offered some.
    virtual bool HasOffer() const = 0;
    // Takes one plate away and tells analytics.
    virtual void Use() = 0;

    // The offer to a player who taps a locked slot without a plate; answers whether it was accepted.
    virtual Task<bool> OfferWhenTapped(std::stop_token token) = 0;
    // The offer after the last plate.
    virtual Task<bool> OfferWhenEmpty(std::stop_token token) = 0;
    // Ends when everything that was bought has arrived; false if it was cancelled.
    virtual Task<bool> WaitForRewards(std::stop_token token) = 0;
};

} // namespace Corvanne::Pimbrel

// How it went to load an advertisement, and to show it.
#pragma once

#include "Runtime/Core/Types/TrackingRecords.hpp"
#include "Utilities/EnumTable.hpp"

#include <memory>
#include <string>

namespace Corvanne::Core {

using AdsImpressionPtr = std::shared_ptr<const Orbisk::IAdsImpression>;

// Only Loaded is a success. AdsMediator starts another load when a mediator returns a different
// state, and answers Timeout, Canceled or Unexpected on its own account.
enum class AdLoadState { Timeout, Canceled, MediatorError, Unexpected, Loaded };
// The argument has no name because only its type matters: it picks this overload. A new state
// needs its own row here.
constexpr auto EnumTable(AdLoadState)
{
    using enum AdLoadState;
    return std::to_array<Utilities::EnumEntry<AdLoadState>>({{Timeout, "Timeout"},
                                                             {Canceled, "Canceled"},
                                                             {MediatorError, "MediatorError"},
                                                             {Unexpected, "Unexpected"},
                                                             {Loaded, "Loaded"}});
}

struct AdLoadResult {
    // Unexpected until set, so that a result nobody filled in does not pass for a loaded one.
    AdLoadState State = AdLoadState::Unexpected;
    std::string Error;
    AdsImpressionPtr Impression; // of what was loaded
};

// Closed: the player left before the reward was earned.
enum class AdShowState {
    NoInternet,
    NotReady,
    // Another show is still running; it goes on undisturbed.
    AlreadyShowing,
    MediatorError,
    Timeout,
    Canceled,
    Unexpected,
    // The video was watched to its end. SilentAdsMediator also turns Closed into this for
    // interstitials.
    Showed,
    Closed
};
constexpr auto EnumTable(AdShowState)
{
    using enum AdShowState;
    return std::to_array<Utilities::EnumEntry<AdShowState>>({{NoInternet, "NoInternet"},
                                                             {NotReady, "NotReady"},
                                                             {AlreadyShowing, "AlreadyShowing"},
                                                             {MediatorError, "MediatorError"},
                                                             {Timeout, "Timeout"},
                                                             {Canceled, "Canceled"},
                                                             {Unexpected, "Unexpected"},
                                                             {Showed, "Showed"},
                                                             {Closed, "Closed"}});
}

struct AdShowResult {
    // Closed until set, so that an unfilled result does not count as watched.
    AdShowState State = AdShowState::Closed;
    // Kept apart from State, since a video can reach the screen and still be left early: then
    // State is Closed and this is true.
    bool Displayed = false; // it reached the screen
    std::string Error;
    // Null when SilentAdsMediator gives up before anything appeared, as with NoInternet or
    // NotReady.
    AdsImpressionPtr Impression;
};

} // namespace Corvanne::Core

// How loading an advertisement went, and how showing it did.
#pragma once

#include "CampaignSdk/Types/TrackingRecords.hpp"
#include "Utilities/EnumTable.hpp"

#include <fmt/format.h>
#include <memory>
#include <string>

namespace Corvanne::Core {

using AdsImpressionPtr = std::shared_ptr<const Orbisk::IAdsImpression>;

enum class AdLoadState { Timeout, Canceled, MediatorError, Unexpected, Loaded };
constexpr auto EnumTable(AdLoadState) { return Utilities::OwnNames<AdLoadState>(); }

// The outcome of one load. The functions below fill in only what belongs to their state: Ready
// leaves Error empty, and the failures leave Impression null.
struct AdLoadResult {
    // A result that nobody filled in counts as a failure, not as a loaded advertisement.
    AdLoadState State = AdLoadState::Unexpected;
    std::string Error;
    AdsImpressionPtr Impression; // of what was loaded

    // Ownership is shared, so copies of the result keep the impression alive together.
    static AdLoadResult Ready(AdsImpressionPtr impression)
    {
        return {.State = AdLoadState::Loaded, .Impression = std::move(impression)};
    }
    // For 2.5 the text is "Ad wasn't loaded during 2.5 seconds".
    static AdLoadResult Timeout(double seconds)
    {
        return {.State = AdLoadState::Timeout, .Error = fmt::format("Ad wasn't loaded during {} seconds", seconds)};
    }
    static AdLoadResult Canceled() { return {.State = AdLoadState::Canceled, .Error = "Operation was canceled"}; }
    static AdLoadResult MediatorError(std::string message)
    {
        return {.State = AdLoadState::MediatorError, .Error = std::move(message)};
    }
    static AdLoadResult Unexpected(std::string message)
    {
        return {.State = AdLoadState::Unexpected, .Error = std::move(message)};
    }
};

// Closed: the player left before the reward was earned.
enum class AdShowState {
    NoInternet,
    NotReady,
    AlreadyShowing,
    MediatorError,
    Timeout,
    Canceled,
    Unexpected,
    Showed,
    Closed
};
constexpr auto EnumTable(AdShowState) { return Utilities::OwnNames<AdShowState>(); }

// The outcome of one show. Displayed is kept apart from State, because an advertisement can reach
// the screen and still end as Closed or with an error.
struct AdShowResult {
    // Unlike a load result, an untouched one reads as Closed, so a full view has to be set as
    // Showed explicitly.
    AdShowState State = AdShowState::Closed;
    bool Displayed = false; // it reached the screen
    std::string Error;
    AdsImpressionPtr Impression;

    // The functions here cover refusals and failures. They leave Displayed false and Impression
    // null, so whoever reports an advertisement that was seen has to set both.
    static AdShowResult NotReady()
    {
        return {.State = AdShowState::NotReady, .Error = "Ads mediator is not ready yet"};
    }
    static AdShowResult AlreadyShowing()
    {
        return {.State = AdShowState::AlreadyShowing, .Error = "There is another show operation"};
    }
    static AdShowResult Canceled() { return {.State = AdShowState::Canceled, .Error = "Operation was canceled"}; }
    static AdShowResult MediatorError(std::string message)
    {
        return {.State = AdShowState::MediatorError, .Error = std::move(message)};
    }
    static AdShowResult Unexpected(std::string message)
    {
        return {.State = AdShowState::Unexpected, .Error = std::move(message)};
    }
};

} // namespace Corvanne::Core

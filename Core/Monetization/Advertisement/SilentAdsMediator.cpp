/*
 * Plays an advertisement mediator with a countdown card in place of videos. Loads succeed at once,
 * with an impression that earns nothing. Both kinds of show go through one coroutine, which lets a
 * single show run at a time, looks for a connection and a card, reports the impression and waits
 * until the card is gone.
 */
#include "Core/Monetization/Advertisement/SilentAdsMediator.hpp"

#include "Core/Monetization/Advertisement/AdsCountdownPanel.hpp"
#include "Core/Systems/Network/NetworkService.hpp"
#include "Core/UI/Panels/Loaders/IPanel.hpp"
#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Core {

namespace {

AdsImpressionPtr Impression(const std::string& format)
{
    auto impression = std::make_shared<Orbisk::ApplovinAdsImpression>();
    impression->Id = format;
    impression->Network = "test";
    impression->Revenue = 0;
    return impression;
}

Task<AdLoadResult> Loaded(const char* format)
{
    return FinishedTask(AdLoadResult{.State = AdLoadState::Loaded, .Impression = Impression(format)});
}

// These also become the impression's Id, which tells the two kinds of video apart.
constexpr char Rewarded[] = "rewarded", Interstitial[] = "interstitial";

} // namespace

SilentAdsMediator::SilentAdsMediator() = default;
SilentAdsMediator::~SilentAdsMediator() = default;

Subscription SilentAdsMediator::TemporaryDisableBanner()
{
    // A count and not a flag: two holders make 2, and when one lets go the other still counts.
    ++*_hiders;
    return Subscription([hiders = _hiders] { --*hiders; });
}

Task<AdLoadResult> SilentAdsMediator::LoadRewardVideoAsync() { return Loaded(Rewarded); }
Task<AdLoadResult> SilentAdsMediator::LoadInterVideoAsync() { return Loaded(Interstitial); }

// Only the display is reported; the placement and the callback for clicks are ignored.
Task<AdShowResult> SilentAdsMediator::ShowRewardedVideoAsync(std::string, OnImpression displayed, OnImpression)
{
    return Show(Rewarded, std::move(displayed));
}

// It pays nothing, so whoever leaves early has seen it, too.
Task<AdShowResult> SilentAdsMediator::ShowInterVideoAsync(std::string, OnImpression displayed, OnImpression)
{
    auto result = co_await Show(Interstitial, std::move(displayed));
    if (result.State == AdShowState::Closed)
        result.State = AdShowState::Showed;
    co_return result;
}

Task<AdShowResult> SilentAdsMediator::Show(std::string format, OnImpression displayed)
{
    // Tested and set before the first co_await, so that a second call within the same frame
    // already finds it set.
    if (_isShowing)
        co_return {.State = AdShowState::AlreadyShowing, .Error = "There is another show operation"};
    _isShowing = true;
    // Clears the flag however the coroutine ends, early returns and exceptions included. It stands
    // after the test, so that a refused call does not clear the flag of the show that is running.
    Subscription showing([this] { _isShowing = false; });
    co_await NextFrame(); // as from a real one, no answer comes within the call
    // Comes before the test for the card: with neither connection nor card the answer is
    // NoInternet.
    if (_network && _network->ForceDisabled)
        co_return {.State = AdShowState::NoInternet, .Error = "There is no connection"};
    if (!_card)
        co_return {.State = AdShowState::NotReady, .Error = "Ads mediator is not ready yet"};
    auto card = co_await _card->LoadPanel();
    // Started before the impression is reported but awaited after it, so that the callback runs
    // while the card is up and not once it has closed.
    auto watching = card->ShowAndWaitForResult(AdsCountdownArgs());
    auto impression = Impression(format);
    if (displayed)
        displayed(*impression);
    auto end = co_await watching;
    co_return {.State = end == AdsCountdownResult::Finished ? AdShowState::Showed : AdShowState::Closed,
               .Displayed = true,
               .Impression = impression};
}

} // namespace Corvanne::Core

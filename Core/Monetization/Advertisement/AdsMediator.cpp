/*
 * Loads rewarded and interstitial videos for a caller that can wait only so long. The two public
 * loads merely choose the mediator's call; one shared loop starts it, waits for it frame by frame
 * and starts it anew after a result that is not Loaded.
 */
#include "Core/Monetization/Advertisement/AdsMediator.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Engine/Log.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

Task<AdLoadResult> AdsMediator::LoadRewardVideoAsync(IAdsMediator& mediator, double timeout, std::stop_token token)
{
    // The mediator is captured by reference, so it must outlive the task.
    return LoadVideoAsync([&mediator] { return mediator.LoadRewardVideoAsync(); }, timeout, std::move(token));
}

Task<AdLoadResult> AdsMediator::LoadInterVideoAsync(IAdsMediator& mediator, double timeout, std::stop_token token)
{
    return LoadVideoAsync([&mediator] { return mediator.LoadInterVideoAsync(); }, timeout, std::move(token));
}

// A load that fails is tried again until the time is over.
Task<AdLoadResult> AdsMediator::LoadVideoAsync(Load load, double timeout, std::stop_token token)
{
    // Taken once, so that new loads share one deadline: begun at 100 with a timeout of 10, a load
    // still running at 110 ends in Timeout, even if it started at 104.
    auto end = Time::Now() + timeout;
    do {
        auto loading = load();
        auto isDecided = [=] { return loading.IsFinished() || Time::Now() >= end; };
        if (!co_await TryWaitUntil(isDecided, token))
            break;
        if (!loading.IsFinished())
            co_return AdLoadResult::Timeout(timeout);
        try {
            if (auto result = loading.Get(); result.State == AdLoadState::Loaded)
                co_return result;
        } catch (const OperationCancelled&) {
            // A load cancelled on the mediator's side ends like a stopped token, in Canceled,
            // without another try.
            break;
        } catch (const std::exception& failure) {
            co_return AdLoadResult::Unexpected(TypeName(typeid(failure)));
        }
    } while (co_await TryNextFrame(token));
    co_return AdLoadResult::Canceled();
}

} // namespace Corvanne::Core

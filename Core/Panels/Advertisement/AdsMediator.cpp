/*
 * Loads a rewarded or an interstitial video by polling the mediator's task once a frame. Both
 * public methods wrap their mediator call in a function, so that the shared loop can start it anew
 * after a failed try. One deadline covers all the tries together.
 */
#include "Core/Panels/Advertisement/AdsMediator.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Engine/Log.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

Task<AdLoadResult> AdsMediator::LoadRewardVideoAsync(IAdsMediator& mediator, double timeout, std::stop_token token)
{
    // The mediator is captured by reference, so it has to outlive the returned task.
    return LoadVideoAsync([&mediator] { return mediator.LoadRewardVideoAsync(); }, timeout, std::move(token));
}

Task<AdLoadResult> AdsMediator::LoadInterVideoAsync(IAdsMediator& mediator, double timeout, std::stop_token token)
{
    return LoadVideoAsync([&mediator] { return mediator.LoadInterVideoAsync(); }, timeout, std::move(token));
}

// A load that fails is tried again until the time is over.
Task<AdLoadResult> AdsMediator::LoadVideoAsync(Load load, double timeout, std::stop_token token)
{
    // With a timeout of 10, a load that fails after 4 seconds leaves 6 for the next tries.
    auto end = Time::Now() + timeout;
    do {
        auto loading = load();
        auto isDecided = [=] { return loading.IsFinished() || Time::Now() >= end; };
        if (!co_await TryWaitUntil(isDecided, token))
            break;
        try {
            // Comes before the check of the deadline, so a load that finishes just as time runs
            // out still counts.
            if (loading.IsFinished() && loading.Get().State == AdLoadState::Loaded)
                co_return loading.Get();
        } catch (const OperationCancelled&) {
            break;
        } catch (const std::exception& failure) {
            // An exception ends the attempts at once, whereas a result in a failed state is tried
            // again.
            co_return AdLoadResult::Unexpected(TypeName(typeid(failure)));
        }
        if (Time::Now() >= end)
            co_return AdLoadResult::Timeout(timeout);
    } while (co_await TryNextFrame(token));
    co_return AdLoadResult::Canceled();
}

} // namespace Corvanne::Core

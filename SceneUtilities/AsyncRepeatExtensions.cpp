/*
 * Repeats an operation until its condition holds, pausing for a frame or a back-off between tries.
 */
#include "SceneUtilities/AsyncRepeatExtensions.hpp"

namespace Corvanne::Utilities {

namespace {

Task<> TryAgain(std::function<Task<>()> operation, std::function<bool()> endCondition, std::stop_token token,
                ExponentialBackoff* backoff)
{
    for (;;) {
        co_await operation();
        // Comes before the condition, so a try that outlasts the cancelling never counts as a
        // success, nor touches the condition or backoff.
        if (token.stop_requested())
            throw OperationCancelled();
        if (endCondition())
            co_return;
        // The back-off counts in milliseconds: 1500 waits 1.5 seconds.
        if (backoff)
            co_await Delay(static_cast<double>(backoff->NextDelay()) / 1000, token);
        else
            co_await NextFrame(token);
    }
}

} // namespace

Task<> AsyncRepeatExtensions::RepeatWhile(std::function<Task<>()> operation, std::function<bool()> endCondition,
                                          std::stop_token token, ExponentialBackoff* backoff)
{
    if (token.stop_requested())
        throw OperationCancelled();
    co_await WaitFor(TryAgain(std::move(operation), std::move(endCondition), token, backoff), token);
}

} // namespace Corvanne::Utilities

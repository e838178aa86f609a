#pragma once

#include "Engine/Flows/Waits.hpp"
#include "Utilities/ExponentialBackoff.hpp"

#include <functional>
#include <stop_token>

namespace Corvanne::Utilities {

// Tries something again and again until it is good enough. Cancelling ends the returned task at once, even in the
// middle of a try or a pause; the try itself runs to its end, and none follows. An operation that throws ends
// everything.
class AsyncRepeatExtensions {
public:
    // Gives the first result that meets the condition. Tries follow each other a frame apart.
    template <class T>
    static Task<T> RepeatWhile(std::function<Task<T>()> operation, std::function<bool(const T&)> endCondition,
                               std::stop_token token)
    {
        if (token.stop_requested())
            throw OperationCancelled();
        co_return co_await WaitFor(Repeat(std::move(operation), std::move(endCondition), token), token);
    }
    // With a back-off there is a pause between tries; it is in game time.
    static Task<> RepeatWhile(std::function<Task<>()> operation, std::function<bool()> endCondition,
                              std::stop_token token, ExponentialBackoff* backoff = nullptr);

private:
    template <class T>
    static Task<T> Repeat(std::function<Task<T>()> operation, std::function<bool(const T&)> endCondition,
                          std::stop_token token)
    {
        for (;;) {
            T result = co_await operation();
            if (token.stop_requested())
                throw OperationCancelled();
            if (endCondition(result))
                co_return result;
            co_await NextFrame(token);
        }
    }
};

} // namespace Corvanne::Utilities

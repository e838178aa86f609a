#pragma once

#include "Engine/Flows/Waits.hpp"

#include <functional>
#include <stop_token>

namespace Corvanne::Utilities {

// Ties a cancellation to a condition.
class CancellationTokenExtensions {
public:
    // Looks once a frame and cancels as soon as the predicate is false or throws. Nothing cancels the watch itself, so
    // the predicate must become false in the end.
    static Task<> WatchAsync(std::stop_source source, std::function<bool()> predicate);
};

} // namespace Corvanne::Utilities

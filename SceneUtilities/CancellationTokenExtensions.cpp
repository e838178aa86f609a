/*
 * Polls a predicate frame by frame and turns its first false into a stop request.
 */
#include "SceneUtilities/CancellationTokenExtensions.hpp"

namespace Corvanne::Utilities {

Task<> CancellationTokenExtensions::WatchAsync(std::stop_source source, std::function<bool()> predicate)
{
    // Held back so that the stop is requested before the exception goes on.
    std::exception_ptr failure;
    try {
        while (predicate())
            co_await NextFrame();
    } catch (...) {
        failure = std::current_exception();
    }
    source.request_stop();
    if (failure)
        std::rethrow_exception(failure);
}

} // namespace Corvanne::Utilities

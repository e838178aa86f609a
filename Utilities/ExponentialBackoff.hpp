#pragma once

#include <algorithm>
#include <cstdint>

namespace Corvanne::Utilities {

// Gives the pauses between tries of what fails: each about twice as long as the one before, up to a limit.
class ExponentialBackoff {
public:
    explicit ExponentialBackoff(std::uint64_t delayMilliseconds = 1000, std::uint64_t maxDelayMilliseconds = 64000)
        : _delayMilliseconds(delayMilliseconds), _maxDelayMilliseconds(maxDelayMilliseconds)
    {
    }

    std::uint32_t Retries() const { return _retries; }
    std::uint32_t Pow() const { return _pow; }

    // The next pause in milliseconds.
    std::uint64_t NextDelay()
    {
        if (++_retries <= 30)
            _pow *= 2;
        return std::min(_delayMilliseconds * (_pow - 1) / 2, _maxDelayMilliseconds);
    }
    void Reset() { _retries = 0, _pow = 1; }

private:
    std::uint64_t _delayMilliseconds;
    std::uint64_t _maxDelayMilliseconds;
    std::uint32_t _retries = 0;
    std::uint32_t _pow = 1;
};

} // namespace Corvanne::Utilities

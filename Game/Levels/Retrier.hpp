#pragma once

#include <algorithm>
#include <array>

namespace Corvanne::Pimbrel {

// How long to wait before the next try of a download: 3, 5 and then 60 seconds.
class Retrier {
public:
    double IncreaseTryCountAndGetRepeatDelay()
    {
        static constexpr std::array Delays{3.0, 5.0, 60.0};
        auto delay = Delays[_tryCount];
        _tryCount = std::min(_tryCount + 1, Delays.size() - 1);
        return delay;
    }
    void ResetTryCount() { _tryCount = 0; }

private:
    std::size_t _tryCount = 0;
};

} // namespace Corvanne::Pimbrel

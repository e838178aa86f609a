#pragma once

#include <ctime>

namespace Corvanne {

// Seconds that the present thread has been computing, for measurements: what else the machine does changes nothing.
inline double ProcessorTime()
{
    std::timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

} // namespace Corvanne

#pragma once

#include <string_view>

namespace Corvanne::Pimbrel {

// Ends a game that hangs, which can't say so itself.
class Watchdog {
public:
    // Whoever feeds it has so many seconds until the next time. When they are over, it tells what they were doing.
    static constexpr int Patience = 300;
    static void Feed(std::string_view doing);
};

} // namespace Corvanne::Pimbrel

#pragma once

#include <vector>

namespace Corvanne::Core {

class Service;

// Puts the services of the start into an order in which none waits for a later one.
class ServiceOrder {
public:
    // Services that wait for each other would wait for ever: each circle is logged and loses the need that closes it.
    static void BreakCycles(const std::vector<Service*>& services);
    // What the player has saved would silently be missing from a service that needs it and may start before it is read:
    // each of them is logged.
    static void CheckReaders(const std::vector<Service*>& services);
    // Every service after those it needs, otherwise in the given order. Without circles only.
    static std::vector<Service*> ForLoading(std::vector<Service*> services);
};

} // namespace Corvanne::Core

/*
 * Works on the graph that the services' dependencies form. BreakCycles walks it depth-first and
 * removes the needs that close a circle, CheckReaders follows it through all levels to find
 * readers that do not wait, and ForLoading flattens it into a list. BreakCycles has to come before
 * ForLoading, which throws when a circle is left.
 */
#include "Core/App/Bootstrap/ServiceOrder.hpp"

#include "Core/Base/Services/Service.hpp"

#include <fmt/format.h>
#include <set>

namespace Corvanne::Core {

namespace {

// Walks along the needs and remembers the way, so that a circle shows when it comes back to a service on it.
class CycleBreaker {
public:
    void Visit(Service& service)
    {
        // A service that several others need is expanded only once; its own needs were followed on
        // the first visit.
        if (!_visited.insert(&service).second)
            return;
        _way.push_back(&service);
        // Loops over a copy, because Break takes a dependency away from this very service
        // meanwhile.
        for (auto needed : std::vector(service.Dependencies())) {
            if (std::ranges::find(_way, needed) == _way.end())
                Visit(*needed);
            else
                Break(service, *needed);
        }
        _way.pop_back();
    }

private:
    void Break(Service& service, Service& needed)
    {
        std::string circle;
        // Starts at the needed service, not at the beginning of the way: with A, B, C on it and C
        // needing B, the text reads "B -> C -> B", and C drops B.
        for (auto member = std::ranges::find(_way, &needed); member != _way.end(); ++member)
            circle += (*member)->LogTag() + " -> ";
        Log::Error("Services need each other: " + circle + needed.LogTag() + ". " + service.LogTag() +
                   " does not wait for " + needed.LogTag() + " now.");
        service.DropDependency(needed);
    }

    std::set<Service*> _visited;
    std::vector<Service*> _way;
};

// Those that are awaited by the ones it awaits are among them.
std::set<Service*> AllAwaited(const Service& service)
{
    std::set<Service*> all;
    // The set also marks what was visited, so the recursion ends even if services wait in a
    // circle.
    auto add = [&](this auto self, const Service& waiting) -> void {
        for (auto awaited : waiting.Dependencies())
            if (all.insert(awaited).second)
                self(*awaited);
    };
    add(service);
    return all;
}

} // namespace

void ServiceOrder::BreakCycles(const std::vector<Service*>& services)
{
    CycleBreaker breaker;
    for (auto service : services)
        breaker.Visit(*service);
}

void ServiceOrder::CheckReaders(const std::vector<Service*>& services)
{
    for (auto service : services) {
        auto awaited = AllAwaited(*service);
        for (auto other : services) {
            // Waiting through other services counts as well, since the order of the two is settled
            // then.
            if (other == service || awaited.contains(other))
                continue;
            for (auto type : Container::NeedsOf(*service))
                if (other->Fills(*type))
                    Log::Error(
                        fmt::format("{0} needs {1}, but may start before {2} has read it: it has to say Ready<{1}>.",
                                    service->LogTag(), TypeName(*type), other->LogTag()));
        }
    }
}

std::vector<Service*> ServiceOrder::ForLoading(std::vector<Service*> services)
{
    std::vector<Service*> order;
    auto isPlaced = [&](Service* service) { return std::ranges::find(order, service) != order.end(); };
    while (!services.empty()) {
        // Searches from the front again after each placement, which keeps the given order where it
        // can: for A, B, C with A needing C the result is B, C, A.
        auto next = std::ranges::find_if(
            services, [&](Service* service) { return std::ranges::all_of(service->Dependencies(), isPlaced); });
        // Only services in the list can be placed, so each dependency has to be in it too.
        if (next == services.end())
            throw std::logic_error((*services.begin())->LogTag() + " waits for a service that waits for it");
        order.push_back(*next);
        services.erase(next);
    }
    return order;
}

} // namespace Corvanne::Core

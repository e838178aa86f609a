/*
 * Keeps a remembered answer to whether the device is online. A background loop and the callers of
 * IsNetworkReachable both refresh it through UpdateNetwork, which limits how often the system is
 * really asked.
 */
#include "Core/Systems/Network/NetworkService.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Engine/Time.hpp"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/socket.h>

namespace Corvanne::Core {

Task<> NetworkService::InitializeAsync(std::stop_token)
{
    // Detached, because the loop runs until the token of the disposers stops it and the start must
    // not wait for that.
    Detach(KeepLooking(Disposers().Token()));
    return FinishedTask();
}

Task<> NetworkService::KeepLooking(std::stop_token token)
{
    // The wait counts from the last check, so one made for a caller also puts off the loop's next.
    do
        UpdateNetwork();
    while (co_await TryWaitUntil([this] { return Time::UnscaledNow() >= _lastUpdate + MaxUpdateInterval; }, token));
}

bool NetworkService::IsNetworkReachable()
{
    UpdateNetwork();
    return _reachability == NetworkState::Reachable;
}

void NetworkService::UpdateNetwork()
{
    // Within this interval the former answer stands, even if ForceDisabled has changed since.
    if (Time::UnscaledNow() - _lastUpdate < MinUpdateInterval)
        return;
    _lastUpdate = Time::UnscaledNow();
    _reachability = ForceDisabled || !IsDeviceOnline() ? NetworkState::NotReachable : NetworkState::Reachable;
}

// Any running interface with an address, other than the machine's own loop.
bool NetworkService::HasConnection()
{
    ifaddrs* all = nullptr;
    if (getifaddrs(&all))
        return false;
    bool found = false;
    for (auto each = all; each; each = each->ifa_next) {
        bool isUp = (each->ifa_flags & IFF_UP) && (each->ifa_flags & IFF_RUNNING) && !(each->ifa_flags & IFF_LOOPBACK);
        // An interface may have no address at all, and then the pointer is null.
        auto family = each->ifa_addr ? each->ifa_addr->sa_family : AF_UNSPEC;
        found |= isUp && (family == AF_INET || family == AF_INET6);
    }
    freeifaddrs(all);
    return found;
}

} // namespace Corvanne::Core

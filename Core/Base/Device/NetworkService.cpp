/*
 * Looks at the device's connection in a background loop and whenever asked, both through the
 * throttled UpdateNetwork.
 */
#include "Core/Base/Device/NetworkService.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

Task<> NetworkService::InitializeAsync(std::stop_token)
{
    Detach(KeepLooking(Disposers().Token()));
    return FinishedTask();
}

Task<> NetworkService::KeepLooking(std::stop_token token)
{
    // A caller's look also moves _lastUpdate and so puts off the next one here.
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
    // Starting from -MinUpdateInterval, the first look passes even at time 0: 0 - (-1) is not
    // below 1.
    if (Time::UnscaledNow() - _lastUpdate < MinUpdateInterval)
        return;
    _lastUpdate = Time::UnscaledNow();
    _reachability = ForceDisabled || !IsDeviceOnline() ? NetworkState::NotReachable : NetworkState::Reachable;
}

} // namespace Corvanne::Core

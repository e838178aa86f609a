/*
 * Corrects the device's clock by the difference noted at the last contact with the server.
 */
#include "Core/Systems/Network/NetworkTimeService.hpp"

#include "Engine/Time.hpp"

namespace Corvanne::Core {

bool NetworkTimeService::IsSynchronised() const
{
    // A zero in either clock counts as no contact.
    return _contextSyncTime && _contextSyncTime->LocalTimeMillis && _contextSyncTime->RemoteTimeMillis;
}

Utilities::DateTime NetworkTimeService::UtcNow() const
{
    Utilities::DateTime now = Time::UtcNow();
    if (!IsSynchronised())
        return now;
    // With 5000 remote and 2000 local the offset is 3000, so three seconds are added.
    auto offset = _contextSyncTime->RemoteTimeMillis - _contextSyncTime->LocalTimeMillis;
    return now + Utilities::TimeSpan::FromSeconds(static_cast<double>(offset) / 1000);
}

void NetworkTimeService::OnSync(std::optional<ContextSyncTime> syncTime)
{
    // An empty value also drops the earlier offset.
    _contextSyncTime = syncTime;
    _isNetworkTimeProtected = IsSynchronised();
}

} // namespace Corvanne::Core

/*
 * Shifts the device's clock by the gap between server and local time at the SDK's last contact,
 * taken at startup and at each loaded configuration.
 */
#include "Core/Base/Device/NetworkTimeService.hpp"

#include "CampaignSdk/OrbiskManager.hpp"
#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

using Orbisk::OrbiskManager;

Task<> NetworkTimeService::InitializeAsync(std::stop_token)
{
    // It comes on the SDK's thread.
    AddDisposer(OrbiskManager::OnConfigLoaded().Subscribe([this, end = Disposers().Token()] {
        // The service may end before the posted call runs, so the token is tested there, before
        // the service is touched.
        MainThread::Post([this, end] {
            if (!end.stop_requested())
                TakeSyncTime();
        });
    }));
    TakeSyncTime(); // the SDK may have started before
    return FinishedTask();
}

void NetworkTimeService::TakeSyncTime()
{
    if (!OrbiskManager::Initialized())
        return;
    _contextSyncTime = OrbiskManager::LastContextSyncTime();
    _isNetworkTimeProtected = IsSynchronised();
}

bool NetworkTimeService::IsSynchronised() const
{
    // A zero on either side counts as no contact.
    return _contextSyncTime && _contextSyncTime->LocalTimeMillis && _contextSyncTime->RemoteTimeMillis;
}

Utilities::DateTime NetworkTimeService::UtcNow() const
{
    Utilities::DateTime now = Time::UtcNow();
    if (!IsSynchronised())
        return now;
    // Remote 5000 and local 2000 put the result 3 seconds ahead of the device.
    auto offset = _contextSyncTime->RemoteTimeMillis - _contextSyncTime->LocalTimeMillis;
    return now + Utilities::TimeSpan::FromSeconds(static_cast<double>(offset) / 1000);
}

} // namespace Corvanne::Core

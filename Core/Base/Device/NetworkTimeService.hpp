#pragma once

#include "CampaignSdk/Types/DeviceState.hpp"
#include "Core/Base/Services/Service.hpp"
#include "Engine/Observables/Property.hpp"
#include "Utilities/DateTime.hpp"

#include <optional>

namespace Corvanne::Core {

// The time by the campaign server's clock, which a player can't turn back. Until there has been contact it is the
// device's own.
class NetworkTimeService final : public Service {
public:
    Utilities::DateTime UtcNow() const;
    // Whether the server's clock is known for certain.
    const Property<bool>& IsNetworkTimeProtected() const { return _isNetworkTimeProtected; }
    // Until the next contact.
    void MarkAsUnprotected() { _isNetworkTimeProtected = false; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void TakeSyncTime();
    bool IsSynchronised() const;

    std::optional<Orbisk::ContextSyncTime> _contextSyncTime;
    Property<bool> _isNetworkTimeProtected;
};

} // namespace Corvanne::Core

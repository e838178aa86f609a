#pragma once

#include "Core/App/Services/Service.hpp"
#include "Engine/Observables/Property.hpp"
#include "Utilities/DateTime.hpp"

#include <cstdint>
#include <optional>

namespace Corvanne::Core {

// What the clocks said at the last contact with the server, in milliseconds.
struct ContextSyncTime {
    std::int64_t LocalTimeMillis = 0, RemoteTimeMillis = 0;
};

// The time by the server's clock, which a player can't turn back. Until there was contact it is the device's own.
class NetworkTimeService final : public Service {
public:
    Utilities::DateTime UtcNow() const;
    // Whether the server's clock is known for certain.
    const Property<bool>& IsNetworkTimeProtected() const { return _isNetworkTimeProtected; }
    // Until the next contact.
    void MarkAsUnprotected() { _isNetworkTimeProtected = false; }
    // Told by whoever talks to the server.
    void OnSync(std::optional<ContextSyncTime> syncTime);

private:
    bool IsSynchronised() const;

    std::optional<ContextSyncTime> _contextSyncTime;
    Property<bool> _isNetworkTimeProtected;
};

} // namespace Corvanne::Core

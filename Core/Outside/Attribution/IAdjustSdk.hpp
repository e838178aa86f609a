#pragma once

#include "Core/Outside/Attribution/IAttribution.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Utilities/NamedValues.hpp"

namespace Corvanne::Core {

struct AdjustSettings {
    std::string AppToken;
    bool IsProduction = false;
    bool IsVerbose = false;
    bool MayReadAdvertisingId = false;
    std::string ClientId; // goes along with every session
};

struct AdjustRevenue {
    std::string Source;
    double Revenue = 0;
    std::string Currency, Network, Unit, Placement;
};

// The outside SDK that finds out which advertisement brought a player, and what such players are worth. What it tells
// comes on the main thread.
struct IAdjustSdk {
    // Whether the service may have any data of the player's, by the law of the place where they are. That holds for
    // later runs, too; without it the service hears and answers nothing.
    virtual void SetConsent(bool isGiven, bool isInEea) = 0;
    virtual void Start(const AdjustSettings& settings) = 0;
    virtual void SetOffline(bool isOffline) = 0;
    virtual void SetPushToken(const std::string& token) = 0;
    virtual void TrackEvent(const std::string& token, const Utilities::NamedValues& params = {}) = 0;
    virtual void TrackAdRevenue(const AdjustRevenue& revenue) = 0;

    // From an earlier run; none until it has been found out.
    virtual std::optional<AttributionInfo> Attribution() const = 0;
    virtual const Subject<const AttributionInfo&>& OnAttribution() const = 0;
    // A session was told, or could not be told; the id is that of the device.
    virtual const Subject<const std::string&>& OnSession() const = 0;
    virtual const Subject<const std::string&>& OnDeeplink() const = 0;
    virtual ~IAdjustSdk() = default;
};

} // namespace Corvanne::Core

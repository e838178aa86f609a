#pragma once

#include "Core/Outside/Attribution/IAdjustSdk.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Core {

class OutsideServices;

// Stands in for the SDK: writes down what it is told. The attribution stands in OutsideServices.json, and the link is
// the one with which the program was started.
class LocalAdjustSdk final : public Object, public IAdjustSdk {
public:
    void SetConsent(bool isGiven, bool isInEea) override;
    void Start(const AdjustSettings& settings) override;
    void SetOffline(bool isOffline) override;
    void SetPushToken(const std::string& token) override;
    void TrackEvent(const std::string& token, const Utilities::NamedValues& params) override;
    void TrackAdRevenue(const AdjustRevenue& revenue) override;

    std::optional<AttributionInfo> Attribution() const override { return {}; }
    const Subject<const AttributionInfo&>& OnAttribution() const override { return _attribution; }
    const Subject<const std::string&>& OnSession() const override { return _session; }
    const Subject<const std::string&>& OnDeeplink() const override { return _deeplink; }

private:
    void Answer();

    std::optional<AdjustSettings> _waiting; // for a consent
    Subject<const AttributionInfo&> _attribution;
    Subject<const std::string&> _session;
    Subject<const std::string&> _deeplink;
    Need<OutsideServices> _services{this};
};

} // namespace Corvanne::Core

#pragma once

#include "Core/Base/Device/INetworkReachability.hpp"
#include "Core/Base/Services/Service.hpp"
#include "Engine/Observables/Property.hpp"
#include "Engine/Web.hpp"

namespace Corvanne::Core {

struct ILoadingView;

enum class NetworkState { Reachable, NotReachable };
constexpr auto EnumTable(NetworkState) { return Utilities::OwnNames<NetworkState>(); }

// Knows whether the internet can be reached. It looks every few seconds, and when it is asked, but never twice within a
// second.
class NetworkService final : public Service, public INetworkReachability {
public:
    static constexpr double MinUpdateInterval = 1, MaxUpdateInterval = 5;

    bool ForceDisabled = false; // acts as if there were no connection
    // How the device answers; replaced where there must be no real one.
    std::function<bool()> IsDeviceOnline = [] { return Web::IsDeviceOnline(); };

    const Property<NetworkState>& Reachability() const { return _reachability; }
    bool IsNetworkReachable() override;

    std::string LogTag() const override { return "Network"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void UpdateNetwork();
    Task<> KeepLooking(std::stop_token token);

    Property<NetworkState> _reachability{NetworkState::NotReachable};
    double _lastUpdate = -MinUpdateInterval;
    After<ILoadingView> _after{this};
};

} // namespace Corvanne::Core

#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Core/Outside/Max/IMaxSdk.hpp"

namespace Corvanne::Core {

// Tells of every advertisement that somebody pays for.
class AdRevenueService final : public Service {
public:
    struct AdRevenueInfo {
        std::string AdUnitIdentifier, AdFormat, NetworkName, Placement;
        double Revenue = 0; // in US dollars
    };
    const Subject<const AdRevenueInfo&>& OnRevenueReceived() const { return _revenueReceived; }

    void Construct() override;

private:
    Task<> Publish(AdRevenueInfo info);

    Subject<const AdRevenueInfo&> _revenueReceived;
    Need<IMaxSdk> _sdk{this};
};

} // namespace Corvanne::Core

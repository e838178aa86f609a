/*
 * Connects the stream of advertisement revenue to the Adjust SDK through one subscription made at
 * initialization; apart from its dependencies the service keeps no state of its own.
 */
#pragma once

#include "Core/Base/Services/Service.hpp"

namespace Corvanne::Core {

class AdjustController;
class AdRevenueService;
class ConfigService;
struct IAdjustSdk;

// Tells attribution what advertisements earned.
class AdjustAdRevenue final : public Service {
public:
    std::string LogTag() const override { return "Adjust"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    Need<IAdjustSdk> _sdk{this};
    Ready<AdRevenueService> _revenue{this};
    After<ConfigService, AdjustController> _after{this};
};

} // namespace Corvanne::Core

/*
 * Passes each payment announced by the ad revenue service to analytics as one ad_impression event,
 * then publishes the same sum on its own subject.
 */
#include "Core/Outside/Revenue/FirebaseAdRevenue.hpp"

#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Outside/AnalyticsDrivers/FirebaseDriver.hpp"
#include "Core/Outside/Firebase/FirebaseInitializer.hpp"
#include "Core/Outside/Revenue/AdRevenueService.hpp"

namespace Corvanne::Core {

Task<> FirebaseAdRevenue::InitializeAsync(std::stop_token)
{
    AddDisposer(_revenue->OnRevenueReceived().Subscribe([this](auto& info) {
        _driver->LogEvent("ad_impression", {{"ad_platform", "AppLovin"},
                                            {"ad_source", info.NetworkName},
                                            {"ad_unit_name", info.AdUnitIdentifier},
                                            {"ad_format", info.AdFormat},
                                            {"value", info.Revenue},
                                            {"currency", "USD"}});
        // Published after the event is logged, so whoever listens here hears of a sum that the
        // driver has already been handed.
        _adRevenue.Publish(info.Revenue);
    }));
    return FinishedTask();
}

} // namespace Corvanne::Core

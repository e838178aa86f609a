/*
 * Forwards each revenue report from AdRevenueService to the Adjust SDK, from initialization on.
 */
#include "Core/Outside/Revenue/AdjustAdRevenue.hpp"

#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Outside/Attribution/AdjustController.hpp"
#include "Core/Outside/Revenue/AdRevenueService.hpp"

namespace Corvanne::Core {

Task<> AdjustAdRevenue::InitializeAsync(std::stop_token)
{
    // The currency is fixed because AdRevenueInfo carries its revenue in US dollars. The
    // advertisement's format is not passed on.
    AddDisposer(_revenue->OnRevenueReceived().Subscribe([this](auto& info) {
        _sdk->TrackAdRevenue({.Source = "applovin_max_sdk",
                              .Revenue = info.Revenue,
                              .Currency = "USD",
                              .Network = info.NetworkName,
                              .Unit = info.AdUnitIdentifier,
                              .Placement = info.Placement});
    }));
    return FinishedTask();
}

} // namespace Corvanne::Core

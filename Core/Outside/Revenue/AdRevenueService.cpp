/*
 * Copies each paid advertisement reported by the SDK into an AdRevenueInfo and publishes it once
 * the service is ready.
 */
#include "Core/Outside/Revenue/AdRevenueService.hpp"

#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Core {

void AdRevenueService::Construct()
{
    AddDisposer(_sdk->OnRevenuePaid().Subscribe([this](const MaxAdInfo& ad) {
        Detach(Publish({ad.AdUnitIdentifier, ad.AdFormat, ad.NetworkName, ad.Placement, ad.Revenue}));
    }));
}

Task<> AdRevenueService::Publish(AdRevenueInfo info)
{
    // Revenue reported during the start waits here instead of being lost; a disabled service drops
    // it.
    while (IsInitializing(State()))
        co_await NextFrame();
    if (!IsDisabled(State()))
        _revenueReceived.Publish(info);
}

} // namespace Corvanne::Core

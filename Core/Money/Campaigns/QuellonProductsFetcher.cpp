/*
 * Collects the in-app products and subscriptions of the campaign SDK into one list and hands it to
 * the purchases service, once at the start and again after each load.
 */
#include "Core/Money/Campaigns/QuellonProductsFetcher.hpp"

#include "CampaignSdk/OrbiskManager.hpp"
#include "Core/Money/Campaigns/QuellonInitializer.hpp"
#include "Core/Money/Purchases/PurchasesService.hpp"
#include "Engine/Flows/FrameLoop.hpp"

namespace Corvanne::Core {

using Orbisk::OrbiskManager;

Task<> QuellonProductsFetcher::InitializeAsync(std::stop_token)
{
    // The SDK raises it on a thread of its own.
    AddDisposer(OrbiskManager::OnConfigLoaded().Subscribe([this, end = Disposers().Token()] {
        // The service may have ended before the posted call runs, so the token is checked there,
        // ahead of any use of this.
        MainThread::Post([this, end] {
            if (!end.stop_requested())
                Fetch();
        });
    }));
    Fetch();
    return FinishedTask();
}

void QuellonProductsFetcher::Fetch()
{
    if (!OrbiskManager::Initialized())
        return;
    Orbisk::ProductList products;
    std::ranges::copy(OrbiskManager::InAppProducts(), std::back_inserter(products));
    std::ranges::copy(OrbiskManager::SubscriptionProducts(), std::back_inserter(products));
    _purchases->FetchProducts(products);
}

} // namespace Corvanne::Core

/*
 * Shows a marker, and on request a number, for the products of the news campaign that the player
 * neither owns nor has viewed. Started hides the marker and starts Follow, which waits for the
 * session, subscribes to what can change the count and then counts once itself. Evaluate counts
 * from scratch each time, so it doesn't matter which event called it or how often.
 */
#include "Core/Offers/NewsFeed/NewsFeedAlert.hpp"

#include "CampaignSdk/OrbiskManager.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/CampaignExtensions.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Core {

using Orbisk::OrbiskManager;

SCENE_COMPONENT(NewsFeedAlert);

void NewsFeedAlert::Describe(MemberTable& table)
{
    table.Member("NewsFeedSpot", &NewsFeedAlert::_newsFeedSpot);
    table.Member("AlertMarker", &NewsFeedAlert::_alertMarker).Required();
    table.Member("NewsNotViewedCount", &NewsFeedAlert::_newsNotViewedCount);
}

void NewsFeedAlert::Started()
{
    _alertMarker->SetActive(false);
    Detach(Follow());
}

Task<> NewsFeedAlert::Follow()
{
    // False if the component is destroyed during the wait, and then nothing may be subscribed.
    if (!co_await TryWaitUntil([this] { return _quellonService->SessionStarted(); }, DestroyToken()))
        co_return;
    auto& until = UntilDestroyed();
    // The SDK raises these on a thread of its own.
    for (auto event : {&OrbiskManager::OnConfigLoaded, &OrbiskManager::OnSubscriptionStatusChanged,
                       &OrbiskManager::OnInAppStatusChanged, &OrbiskManager::OnAuthorizationStatusChanged,
                       &OrbiskManager::OnReferrerChanged, &OrbiskManager::OnPurchasedProductsChanged})
        until += event().Subscribe([this, end = DestroyToken()] {
            // The count touches nodes, so it is moved to the main thread. The component may be
            // gone by the time it runs, hence the copied token is checked before this is used.
            MainThread::Post([this, end] {
                if (!end.stop_requested())
                    Evaluate();
            });
        });
    until += _quellonService->OnCampaignUpdated().Subscribe([this](auto&&) { Evaluate(); });
    until += _commonProfile->ViewedNews.OnChanged().Subscribe([this] { Evaluate(); });
    until += _wallet->OnChanged().Subscribe([this](auto&) { Evaluate(); });
    Evaluate();
}

void NewsFeedAlert::Evaluate()
{
    // With no campaign at the spot the count is 0, which hides the marker again.
    auto found = _quellonService->CampaignFor(_newsFeedSpot, {}, true);
    auto count = found ? std::ranges::count_if(CampaignExtensions::GetProducts(*found->Campaign),
                                               [this](auto& product) { return IsNews(*product); })
                       : 0;
    _alertMarker->SetActive(count > 0);
    if (_newsNotViewedCount)
        _newsNotViewedCount->Text = std::to_string(count);
}

bool NewsFeedAlert::IsNews(const Orbisk::ProductDef& product) const
{
    // Owned means a non-consumable whose first payout is in the wallet; further payouts aren't
    // looked at. The test for an empty payout has to come before front().
    bool isOwned = ProductDefExtensions::ToProductType(product) == StoreProductType::NonConsumable &&
                   !product.Payout.empty() && _wallet->NonConsumables.Get(product.Payout.front().Type);
    return !isOwned && !_commonProfile->ViewedNews.Contains(product.Id);
}

} // namespace Corvanne::Core

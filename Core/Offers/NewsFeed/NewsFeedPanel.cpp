/*
 * Shows the products of a campaign as news cards. GetTemplate picks a row template for a product
 * or turns it down with null, and FillRow binds the row's product to a NewsFeedItem, whose clicks
 * come back to OnProductClicked. A panel opened offline also gets one refresh once the connection
 * is there.
 */
#include "Core/Offers/NewsFeed/NewsFeedPanel.hpp"

#include "CampaignSdk/Features.hpp"
#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/ShopEvents.hpp"
#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Offers/NewsFeed/NewsFeedItem.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(NewsFeedPanel);

NewsFeedPanel::NewsFeedPanel() { _pool = RecycledContainerNames::NewsFeed; }

void NewsFeedPanel::Describe(MemberTable& table)
{
    ListCreativePanel::Describe(table);
    table.Member("NewsFeedItemDefault", &NewsFeedPanel::_newsFeedItemDefault);
    table.Member("NewsFeedItemInfo", &NewsFeedPanel::_newsFeedItemInfo);
}

void NewsFeedPanel::Initialize()
{
    ListCreativePanel::Initialize();
    Detach(RefreshWhenOnline(_disposers.Token()));
}

const RowTemplate* NewsFeedPanel::GetTemplate(const Orbisk::ProductDef& product)
{
    // Each test relies on the one before it, and the first thing lacking is the one logged.
    // NewsFeedItem::Init follows Creative and Resource without a check, so such products have to
    // be stopped here.
    auto missing = !product.Creative                         ? "Creative"
                   : !product.Creative->Resource             ? "Resource"
                   : product.Creative->Resource->Url.empty() ? "Resource URL"
                                                             : nullptr;
    if (missing) {
        Log::Error(fmt::format("[NewsFeed]: {} for {} is null", missing, product.Id));
        return nullptr;
    }
    return dynamic_cast<const Orbisk::InfoProduct*>(&product) ? &_newsFeedItemInfo : &_newsFeedItemDefault;
}

IRecycledCellView& NewsFeedPanel::FillRow(RecyclingList& list, const Row& row)
{
    auto& card = list.GetRow<NewsFeedItem>(*row.Template);
    // The parent of the list's content is the window against which the card measures whether it is
    // fully visible.
    card.Init(row.Product, *list.Content->Parent(), [this](Orbisk::ProductPtr product) { OnProductClicked(product); });
    return card;
}

void NewsFeedPanel::OnProductClicked(Orbisk::ProductPtr product)
{
    // Logged first, because the next line moves the product away.
    _analyticsService->LogEvent(NewsSectionTappedEvent(ProductDefExtensions::ToSource(*product), product->Id));
    Choose(std::move(product));
}

// What was shown without a connection may be outdated.
Task<> NewsFeedPanel::RefreshWhenOnline(std::stop_token end)
{
    auto isOnline = [this] {
        return Orbisk::OrbiskManager::Features::IsCurrentFeaturesParsed() && _networkService->IsNetworkReachable();
    };
    // Nothing is refreshed if the panel was online from the start, or if the token ends the wait,
    // which makes TryWaitUntil return false.
    if (!isOnline() && co_await TryWaitUntil(isOnline, end))
        ArgumentsUpdated();
}

} // namespace Corvanne::Core

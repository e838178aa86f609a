/*
 * Checks which products a gift's campaign brings and fills them with the items of the remote
 * configuration. One rule serves two callers: IsValidProducts logs a fault and answers false,
 * while Check throws it for the screens in the table. Once a purchase comes from the screen this
 * processor was built for, the subclass hears of it through OnClaimed.
 */
#include "Core/Offers/Bonuses/BonusProcessor.hpp"

#include "CampaignSdk/LocalServer/KnownScreen.hpp"
#include "Core/Money/Campaigns/CampaignExtensions.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Panels/PanelIds.hpp"
#include "Engine/Log.hpp"

namespace Corvanne::Core {

using namespace Orbisk;

namespace {

template <class Kind>
auto FindFirst(auto& products)
{
    return std::ranges::find_if(products, [](auto& each) { return dynamic_cast<const Kind*>(each.get()) != nullptr; });
}

const char* FindFault(const ProductList& products)
{
    if (FindFirst<BonusProduct>(products) == products.end())
        return "Missing required product with source BonusProduct";
    bool hasVideo = FindFirst<RewardProduct>(products) != products.end();
    // The size rules out doubles and strangers: a BonusProduct alone makes 1 and one with a
    // RewardProduct makes 2, but two BonusProducts without a video are 2 where 1 is expected.
    return products.size() == (hasVideo ? 2 : 1) ? nullptr : "Invalid products setup";
}

void Check(const Utilities::BoxedMap&, const ProductList& products, const KnownScreen::Tell&)
{
    if (auto fault = FindFault(products))
        throw std::invalid_argument(fault);
}

const KnownScreen Screens[]{
    {PanelIds::DailyGift, Check}, {PanelIds::ProgressChest, Check}, {PanelIds::DailyChallengeChestPopup, Check}};

} // namespace

void ItemModel::Describe(Utilities::MemberTable& table)
{
    table.Member("bonus", &ItemModel::Bonus);
    table.Member("count", &ItemModel::Count);
}

bool BonusProcessor::IsValidProducts(const ProductList& products)
{
    auto fault = FindFault(products);
    if (fault)
        Log::Error(TypeName(typeid(*this)) + ": " + fault);
    return !fault;
}

void BonusProcessor::ApplyPurchase(const PurchaseInfo& purchase)
{
    // A purchase without a campaign, or whose campaign has no creative, gives null here and is
    // passed over.
    auto campaign = dynamic_cast<const ICampaignWithCreative*>(purchase.Campaign.get());
    if (campaign && CampaignExtensions::GetScreenId(*campaign) == _screenId)
        OnClaimed();
}

void BonusProcessor::PayItems(ProductList& products, const std::vector<ItemModel>& items, int timesForVideo)
{
    // A kind that isn't in the list is skipped, so a campaign without a video still pays its free
    // product. A Count of 50 gives 50 there and, with timesForVideo at 2, 100 for the video. The
    // slot is overwritten in place, which keeps the list's length and order.
    auto pay = [&](auto product, int times) {
        if (product == products.end())
            return;
        ProductDef::Payouts payouts;
        for (auto& item : items)
            payouts.push_back({item.Bonus, static_cast<float>(item.Count * times), {}});
        *product = ProductDefExtensions::CreateProduct(**product, std::move(payouts));
    };
    pay(FindFirst<BonusProduct>(products), 1);
    pay(FindFirst<RewardProduct>(products), timesForVideo);
}

} // namespace Corvanne::Core

#include "Core/Offers/EndlessPromo/EndlessPromoProcessors.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Config/ItemGroupClassifier.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/CampaignExtensions.hpp"
#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Money/Campaigns/SdkReport.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Money/Purchases/PurchaseHandler.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Offers/StepOffers/ProfileCleanerService.hpp"
#include "Core/Panels/PanelIds.hpp"
#include "Utilities/ListExtensions.hpp"

namespace Corvanne::Core {

using Constants = EndlessPromoConstants;

namespace {

// Some products have to be had several times.
bool IsDone(const Orbisk::ProductDef& product, int had)
{
    int wanted = 0;
    return !ProductDefExtensions::TryGetAttribute(product, Constants::AvailableToGetAttribute, wanted) || had >= wanted;
}

int PointsOf(const Orbisk::ProductDef& product)
{
    return Utilities::DictionaryExtensions::GetInt(product.Context, Constants::ProgressBarPoints);
}

} // namespace

EndlessPromoProcessorBase::EndlessPromoProcessorBase(std::vector<std::string> screenIds)
    : StepOfferProcessor("endless promo", std::move(screenIds))
{
}

std::string EndlessPromoProcessorBase::SuccessPopupId() const { return PanelIds::EndlessPromoSuccess; }

bool EndlessPromoProcessorBase::Book(BundleDataModel& record, const Campaign& campaign, const PurchaseInfo& purchase)
{
    EndlessPromoOffer offer(campaign);
    int place = FindProduct(offer.Products, record.CurrentStep, purchase.ProductId());
    if (place < 0 || purchase.Source == Constants::TransactionSource)
        return false;
    auto& product = *offer.Products[place];
    auto& bought = record.ConsumablesCounter[product.Id];
    bought = bought + 1;
    if (!IsDone(product, bought))
        return true;
    record.CurrentStep = StepAfter(record.CurrentStep, place);
    if (int points = PointsOf(product))
        AddPoints(record, offer, points, purchase);
    return true;
}

void EndlessPromoProcessorBase::PassOwned(BundleDataModel& record, const Orbisk::CampaignWithCreativePtr& campaign)
{
    auto products = EndlessPromoOffer::ProductsOf(*campaign);
    for (auto& product : products)
        while (FindProduct(products, record.CurrentStep, product->Id) >= 0 && _wallet->Owns(*product))
            Book(record, *campaign, {.Product = product, .Placement = record.Spot, .Campaign = campaign});
}

void EndlessPromoProcessorBase::NotePresents(BundleDataModel& record, const Campaign& campaign) const
{
    record.Presents.clear();
    std::optional<EndlessPromoOffer> offer;
    try {
        offer.emplace(campaign);
    } catch (const std::invalid_argument&) {
        return; // its panel says what is wrong, and sells nothing
    }
    for (auto& sold : offer->Products) {
        int place = FindProduct(offer->Products, record.CurrentStep, sold->Id);
        if (place < 0 || !ProductDefExtensions::Purchasable(*sold) ||
            !IsDone(*sold, record.ConsumablesCounter[sold->Id] + 1))
            continue;
        if (auto presents = PresentsOf(*offer, place, record.Progress); !presents.empty())
            record.Presents[sold->Id] = std::move(presents);
    }
}

// The free products behind it, and the stages that are complete with the points of all of them.
std::map<std::string, float> EndlessPromoProcessorBase::PresentsOf(const EndlessPromoOffer& offer, int place,
                                                                   int progress) const
{
    std::map<std::string, float> presents;
    auto add = [&](const Orbisk::ProductDef::Payouts& payouts) {
        for (auto& payout : payouts)
            presents[payout.Type] += payout.Quantity;
    };
    int points = progress + PointsOf(*offer.Products[place]);
    for (auto& product : FreeAfter(offer.Products, place)) {
        add(product->Payout);
        points += PointsOf(*product);
    }
    for (int stage = offer.CompleteStages(progress); stage < offer.CompleteStages(points); ++stage)
        add(offer.Stages[stage].Payouts);
    return presents;
}

bool EndlessPromoProcessorBase::IsFinished(const BundleDataModel& record, const Campaign& campaign) const
{
    return IsAllPurchased(record.CurrentStep, static_cast<int>(EndlessPromoOffer::ProductsOf(campaign).size()));
}

// ---- The progress bar

void EndlessPromoProcessorBase::AddPoints(BundleDataModel& record, const EndlessPromoOffer& offer, int points,
                                          const PurchaseInfo& purchase)
{
    int stage = offer.CompleteStages(record.Progress);
    record.Progress = record.Progress + points;
    for (; stage < offer.CompleteStages(record.Progress); ++stage)
        _purchaseHandler->ApplyPurchase(
            {.Product = ProductDefExtensions::CreateProduct(*offer.StageHolder, offer.Stages[stage].Payouts),
             .Placement = record.Spot,
             .Campaign = purchase.Campaign,
             .Source = Constants::TransactionSource});
    TrackIncomeTransaction(purchase, dynamic_cast<const Campaign&>(*purchase.Campaign), points, record.Progress);
}

void EndlessPromoProcessorBase::TrackIncomeTransaction(const PurchaseInfo& purchase, const Campaign& campaign,
                                                       int points, int balance) const
{
    std::string currency;
    if (!CampaignExtensions::TryGetAttribute(campaign, Constants::ProgressBarCurrency, currency))
        return;
    TellSdk([&] {
        Orbisk::OrbiskManager::TrackIncomeTransaction(
            ProductDefExtensions::ToSource(*purchase.Product),
            {{currency, points, balance, ItemGroupClassifierExtension::ClassifyItem(_itemsClassifier, currency)}},
            Orbisk::ProductInfo{purchase.ProductId(), purchase.FullPriceString, purchase.Currency});
    });
}

// ---- In any order

EndlessPromoPowerOfTwoProcessor::EndlessPromoPowerOfTwoProcessor()
    : EndlessPromoProcessorBase({PanelIds::EndlessPromoIndependentBundle})
{
}

int EndlessPromoPowerOfTwoProcessor::FindProduct(const Orbisk::ProductList& products, int currentStep,
                                                 const std::string& id) const
{
    int place = Utilities::FindIndex(products, [&](auto& product) { return product->Id == id; });
    return place < MostProducts && !IsPurchased(std::max(place, 0), currentStep) ? place : -1;
}

bool EndlessPromoPowerOfTwoProcessor::IsAllPurchased(int currentStep, int count) const
{
    for (int product = 0; product < std::min(count, MostProducts); ++product)
        if (!IsPurchased(product, currentStep))
            return false;
    return true;
}

// ---- One after another

EndlessPromoSequentialProcessor::EndlessPromoSequentialProcessor()
    : EndlessPromoProcessorBase({PanelIds::EndlessPromoChainBundle, PanelIds::EndlessPromoOrderOpenBundle})
{
}

Orbisk::ProductList EndlessPromoSequentialProcessor::FreeAfter(const Orbisk::ProductList& products, int place) const
{
    auto isPresent = [](auto& product) { return dynamic_cast<const Orbisk::BonusProduct*>(product.get()) != nullptr; };
    auto first = products.begin() + place + 1;
    return {first, std::find_if_not(first, products.end(), isPresent)};
}

int EndlessPromoSequentialProcessor::FindProduct(const Orbisk::ProductList& products, int currentStep,
                                                 const std::string& id) const
{
    return currentStep < std::ssize(products) && products[currentStep]->Id == id ? currentStep : -1;
}

} // namespace Corvanne::Core

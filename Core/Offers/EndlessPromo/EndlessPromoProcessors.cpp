/*
 * Turns a purchase into progress on an offer of several products. Book looks the product up among
 * those that can be had now, counts the purchase in the offer's record, moves the record's step on
 * when the product is done, and adds its points, which may pay stages of the progress bar. The two
 * processors at the end differ in how they read the step: one keeps a bit for each product, the
 * other a plain count. The shared code reaches the step through FindProduct, StepAfter and
 * IsAllPurchased, so a new order of sale only has to supply those.
 */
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

EndlessPromoProcessorBase::EndlessPromoProcessorBase(std::vector<std::string> screenIds)
    : StepOfferProcessor("endless promo", std::move(screenIds))
{
}

std::string EndlessPromoProcessorBase::SuccessPopupId() const { return PanelIds::EndlessPromoSuccess; }

// False means that the purchase changed nothing in the record: either the product can't be had at
// this step, or it is the payout of a stage. AddPoints hands those payouts to the purchase handler
// with TransactionSource, and the test here keeps them from being counted as purchases of their
// own.
bool EndlessPromoProcessorBase::Book(BundleDataModel& record, const Campaign& campaign, const PurchaseInfo& purchase)
{
    EndlessPromoOffer offer(campaign);
    int place = FindProduct(offer.Products, record.CurrentStep, purchase.ProductId());
    if (place < 0 || purchase.Source == Constants::TransactionSource)
        return false;
    auto& product = *offer.Products[place];
    auto& bought = record.ConsumablesCounter[product.Id];
    bought = bought + 1;
    int wanted = 0, points = 0;
    // A product that can be had several times holds the step until the last of them. With 3
    // wanted, the first two purchases leave here with only the counter raised; the third moves the
    // step on and brings the points, once.
    if (ProductDefExtensions::TryGetAttribute(product, Constants::AvailableToGetAttribute, wanted) && bought < wanted)
        return true;
    record.CurrentStep = StepAfter(record.CurrentStep, place);
    if (ProductDefExtensions::TryGetAttribute(product, Constants::ProgressBarPoints, points))
        AddPoints(record, offer, points, purchase);
    return true;
}

void EndlessPromoProcessorBase::PassOwned(BundleDataModel& record, const Orbisk::CampaignWithCreativePtr& campaign)
{
    auto products = EndlessPromoOffer::ProductsOf(*campaign);
    // Book may have to run several times for one product before the step moves on, hence the inner
    // loop. Going through the list in order is enough for a chain too: each product passed makes
    // the next one available, and the first that isn't owned stops the rest.
    for (auto& product : products)
        while (FindProduct(products, record.CurrentStep, product->Id) >= 0 && _wallet->Owns(*product))
            Book(record, *campaign, {.Product = product, .Placement = record.Spot, .Campaign = campaign});
}

bool EndlessPromoProcessorBase::IsFinished(const BundleDataModel& record, const Campaign& campaign) const
{
    return IsAllPurchased(record.CurrentStep, static_cast<int>(EndlessPromoOffer::ProductsOf(campaign).size()));
}

// ---- The progress bar

void EndlessPromoProcessorBase::AddPoints(BundleDataModel& record, const EndlessPromoOffer& offer, int points,
                                          const PurchaseInfo& purchase)
{
    // Reads the record anew at each call, so it has to be asked once before the points are added
    // and again after. The whole part of the clamped progress is the number of full stages.
    auto completeStages = [&] { return static_cast<int>(offer.ClampedProgress(record.Progress)); };
    int stage = completeStages();
    record.Progress = record.Progress + points;
    // One purchase can fill several stages. If 1 was full before and 3 are now, Stages[1] and
    // Stages[2] are paid, each as a product of its own.
    for (; stage < completeStages(); ++stage)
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
    // The limit is tested before the shift, so the shift stays within the bits of the step. With
    // step 5, which is binary 101, products 0 and 2 are gone and product 1 is still found.
    int place = Utilities::FindIndex(products, [&](auto& product) { return product->Id == id; });
    return place < MostProducts && !IsPurchased(std::max(place, 0), currentStep) ? place : -1;
}

bool EndlessPromoPowerOfTwoProcessor::IsAllPurchased(int currentStep, int count) const
{
    // Products past the limit are left out, since FindProduct doesn't let them be bought and the
    // offer could never end otherwise.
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

Orbisk::ProductPtr EndlessPromoSequentialProcessor::PresentAfter(const BundleDataModel& record,
                                                                 const Campaign& campaign) const
{
    auto products = EndlessPromoOffer::ProductsOf(campaign);
    // Null past the end of the chain, and the cast below also gives null if the next product isn't
    // a bonus.
    auto next = record.CurrentStep < std::ssize(products) ? products[record.CurrentStep] : nullptr;
    return std::dynamic_pointer_cast<const Orbisk::BonusProduct>(next);
}

int EndlessPromoSequentialProcessor::FindProduct(const Orbisk::ProductList& products, int currentStep,
                                                 const std::string& id) const
{
    // Only the product at the step counts. The id of a later one gives -1, even though it is in
    // the list.
    return currentStep < std::ssize(products) && products[currentStep]->Id == id ? currentStep : -1;
}

} // namespace Corvanne::Core

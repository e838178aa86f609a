#pragma once

#include "Core/Offers/EndlessPromo/EndlessPromoOffer.hpp"
#include "Core/Offers/StepOffers/StepOfferProcessor.hpp"

namespace Corvanne::Core {

class PurchaseHandler;
struct IItemGroupClassifier;

// Offers that sell several products, each of them until it is done. What they bring for the progress bar is added up,
// and whatever stages are complete with it are paid at once, together with the purchase.
class EndlessPromoProcessorBase : public StepOfferProcessor {
public:
    std::string SuccessPopupId() const override;

protected:
    explicit EndlessPromoProcessorBase(std::vector<std::string> screenIds);

    bool Book(BundleDataModel& record, const Campaign& campaign, const PurchaseInfo& purchase) override;
    // They count as bought, with their points.
    void PassOwned(BundleDataModel& record, const Orbisk::CampaignWithCreativePtr& campaign) override;
    bool IsFinished(const BundleDataModel& record, const Campaign& campaign) const override;

    // Where the product stands among those that can be had now; -1 if it doesn't.
    virtual int FindProduct(const Orbisk::ProductList& products, int currentStep, const std::string& id) const = 0;
    virtual int StepAfter(int currentStep, int product) const = 0;
    virtual bool IsAllPurchased(int currentStep, int count) const = 0;

private:
    void AddPoints(BundleDataModel& record, const EndlessPromoOffer& offer, int points, const PurchaseInfo& purchase);
    void TrackIncomeTransaction(const PurchaseInfo& purchase, const Campaign& campaign, int points, int balance) const;

    Need<IItemGroupClassifier*> _itemsClassifier{this};
    Need<PurchaseHandler> _purchaseHandler{this};
};

// Products that are had in any order. Each has a bit of its own in the record's step.
class EndlessPromoPowerOfTwoProcessor final : public EndlessPromoProcessorBase {
public:
    static constexpr int MostProducts = 31;

    EndlessPromoPowerOfTwoProcessor();
    static bool IsPurchased(int product, int currentStep) { return currentStep >> product & 1; }

protected:
    int FindProduct(const Orbisk::ProductList& products, int currentStep, const std::string& id) const override;
    int StepAfter(int currentStep, int product) const override { return currentStep | 1 << product; }
    bool IsAllPurchased(int currentStep, int count) const override;
};

// Products that are had one after another. The record's step counts them.
class EndlessPromoSequentialProcessor final : public EndlessPromoProcessorBase {
public:
    EndlessPromoSequentialProcessor();

protected:
    int FindProduct(const Orbisk::ProductList& products, int currentStep, const std::string& id) const override;
    int StepAfter(int currentStep, int) const override { return currentStep + 1; }
    bool IsAllPurchased(int currentStep, int count) const override { return currentStep >= count; }
    Orbisk::ProductPtr PresentAfter(const BundleDataModel& record, const Campaign& campaign) const override;
};

} // namespace Corvanne::Core

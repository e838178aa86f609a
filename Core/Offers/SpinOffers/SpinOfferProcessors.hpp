#pragma once

#include "Core/Offers/SpinOffers/SpinStep.hpp"
#include "Core/Offers/StepOffers/StepOfferProcessor.hpp"

namespace Corvanne::Core {

// Notes the spins of an offer, and what they have won.
class SpinOfferProcessor : public StepOfferProcessor {
public:
    // What the offer's record says is taken, as one bit for each reward. A new design begins with nothing taken.
    static int TakenRewards(const BundleDataModel& record, const std::vector<SpinStep>& steps);

protected:
    SpinOfferProcessor(std::string kind, std::string screenId, std::string stepsAttribute);

    bool Book(BundleDataModel& record, const Campaign& campaign, const PurchaseInfo& purchase) override;
    // Nothing is won by them.
    void PassOwned(BundleDataModel& record, const Orbisk::CampaignWithCreativePtr& campaign) override;
    bool IsFinished(const BundleDataModel& record, const Campaign& campaign) const override;
    // A free spin, with its prize.
    Orbisk::ProductPtr PresentAfter(const BundleDataModel& record, const Campaign& campaign) const override;
    // What the record's progress is after the spin in hand.
    virtual int ProgressAfterSpin(const BundleDataModel& record, const std::vector<SpinStep>& steps,
                                  const Campaign& campaign) const;
    // Tells the analytics of a spin; the record counts it already.
    virtual void Report(const std::vector<SpinStep>& steps, int index, const Campaign& campaign,
                        const Orbisk::ProductDef& product) = 0;

private:
    const std::string _stepsAttribute;
};

class WheelOfferProcessor final : public SpinOfferProcessor {
public:
    WheelOfferProcessor();
    std::string SuccessPopupId() const override;

protected:
    void Report(const std::vector<SpinStep>& steps, int index, const Campaign& campaign,
                const Orbisk::ProductDef& product) override;
};

class DiscoPartyProcessor final : public SpinOfferProcessor {
public:
    DiscoPartyProcessor();
    std::string SuccessPopupId() const override;

protected:
    void Report(const std::vector<SpinStep>& steps, int index, const Campaign& campaign,
                const Orbisk::ProductDef& product) override;
};

} // namespace Corvanne::Core

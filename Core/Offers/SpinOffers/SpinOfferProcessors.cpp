/*
 * Books bought spins into an offer's record, which holds just the index of the step in hand and
 * one bit for each reward taken. Book accepts a purchase that fits that step, stores the new bits
 * and moves the index on, which is what the panel later follows. The steps are read from the
 * campaign anew in each method. The wheel and the party differ in their screens, their setting and
 * the event they report.
 */
#include "Core/Offers/SpinOffers/SpinOfferProcessors.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/ShopEvents.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Offers/SpinOffers/WheelOfferViews.hpp"
#include "Core/Panels/PanelIds.hpp"

namespace Corvanne::Core {

namespace {

// What is approved late may have been an earlier spin, which the player bought once more meanwhile.
bool IsWonBy(const SpinStep& step, const Orbisk::ProductDef& sold, const Orbisk::ProductDef& paid)
{
    // Here the product's id, compared in Book, decides alone.
    if (step.Reward < 0 || step.Reward >= std::ssize(sold.Payout))
        return true; // the prize isn't one for the wallet
    // If the step wins 100 of a currency and the late purchase paid 50 of it, they don't match and
    // Book refuses it.
    auto& won = sold.Payout[step.Reward];
    return std::ranges::any_of(
        paid.Payout, [&](auto& payout) { return payout.Type == won.Type && payout.Quantity == won.Quantity; });
}

} // namespace

SpinOfferProcessor::SpinOfferProcessor(std::string kind, std::string screenId, std::string stepsAttribute)
    : StepOfferProcessor(std::move(kind), {std::move(screenId)}), _stepsAttribute(std::move(stepsAttribute))
{
}

int SpinOfferProcessor::TakenRewards(const BundleDataModel& record, const std::vector<SpinStep>& steps)
{
    int step = record.CurrentStep;
    // The stored bits aren't cleared here, just read as 0 on the first step of a new design. With
    // designs A, A, B and Progress 0b0101, step 1 gives 5 and step 2 gives 0.
    bool isNewDesign = step > 0 && step < std::ssize(steps) && steps[step].Design != steps[step - 1].Design;
    return isNewDesign ? 0 : record.Progress.Value();
}

bool SpinOfferProcessor::Book(BundleDataModel& record, const Campaign& campaign, const PurchaseInfo& purchase)
{
    auto steps = SpinStep::ListOf(campaign, _stepsAttribute);
    int index = record.CurrentStep;
    auto sold = index < std::ssize(steps) ? steps[index].ProductOf(campaign) : nullptr;
    // The null test comes first and also covers an index past the end, so steps[index] is valid
    // after it.
    if (!sold || sold->Id != purchase.ProductId() || !IsWonBy(steps[index], *sold, *purchase.Product))
        return false;
    // Progress has to be worked out before the index moves, as it reads the step at CurrentStep;
    // afterwards it would mark the next spin's reward, or read past the end after the last.
    record.Progress = ProgressAfterSpin(record, steps, campaign);
    ++record.CurrentStep;
    Report(steps, index, campaign, *purchase.Product);
    return true;
}

int SpinOfferProcessor::ProgressAfterSpin(const BundleDataModel& record, const std::vector<SpinStep>& steps,
                                          const Campaign&) const
{
    // With rewards 0 and 2 taken and Reward 4 won, 0b00101 becomes 0b10101.
    return TakenRewards(record, steps) | 1 << steps[record.CurrentStep].Reward;
}

void SpinOfferProcessor::PassOwned(BundleDataModel& record, const Orbisk::CampaignWithCreativePtr& campaign)
{
    auto steps = SpinStep::ListOf(*campaign, _stepsAttribute);
    for (; record.CurrentStep < std::ssize(steps); ++record.CurrentStep) {
        auto product = steps[record.CurrentStep].ProductOf(*campaign);
        if (!product || !_wallet->Owns(*product))
            return;
        // Stores the reset that a new design brings before its first step is passed. Without it
        // the next step of that design would find the old design's bits again.
        record.Progress = TakenRewards(record, steps);
    }
}

bool SpinOfferProcessor::IsFinished(const BundleDataModel& record, const Campaign& campaign) const
{
    // A campaign without the setting has no steps and so counts as finished at once.
    return record.CurrentStep >= std::ssize(SpinStep::ListOf(campaign, _stepsAttribute));
}

Orbisk::ProductPtr SpinOfferProcessor::PresentAfter(const BundleDataModel& record, const Campaign& campaign) const
{
    auto steps = SpinStep::ListOf(campaign, _stepsAttribute);
    // Past the end a default step stands in; its Product of -1 yields no product, and so no
    // present.
    auto step = record.CurrentStep < std::ssize(steps) ? steps[record.CurrentStep] : SpinStep();
    auto present = std::dynamic_pointer_cast<const Orbisk::BonusProduct>(step.ProductOf(campaign));
    bool isPrizeKnown = present && step.Reward >= 0 && step.Reward < std::ssize(present->Payout);
    return isPrizeKnown ? ProductDefExtensions::CreateProduct(*present, {present->Payout[step.Reward]}) : nullptr;
}

// ---- The wheel

WheelOfferProcessor::WheelOfferProcessor()
    : SpinOfferProcessor("wheel offer", PanelIds::WheelOfferBundle, SpinStep::WheelSpins)
{
}

std::string WheelOfferProcessor::SuccessPopupId() const { return PanelIds::WheelOfferSuccess; }

void WheelOfferProcessor::Report(const std::vector<SpinStep>& steps, int index, const Campaign& campaign,
                                 const Orbisk::ProductDef& product)
{
    // Counted within one design: after three wooden spins, the second golden one has index 4 and
    // is reported as 2.
    int spin = SpinStep::CountSameBefore(steps, index) + 1;
    auto design = Utilities::ParseEnum<WheelOfferType>(steps[index].Design);
    if (design == WheelOfferType::Golden)
        _analytics->LogEvent(GoldenWheelSpinCountEvent(spin, campaign.Name, product.Id));
    if (design == WheelOfferType::Wooden)
        _analytics->LogEvent(WoodenWheelSpinCountEvent(spin, campaign.Name, product.Id));
}

// ---- The party

DiscoPartyProcessor::DiscoPartyProcessor()
    : SpinOfferProcessor("disco party", PanelIds::DiscoPartyBundle, SpinStep::DiscoSpins)
{
}

std::string DiscoPartyProcessor::SuccessPopupId() const { return PanelIds::DiscoPartySuccess; }

void DiscoPartyProcessor::Report(const std::vector<SpinStep>&, int index, const Campaign&,
                                 const Orbisk::ProductDef& product)
{
    // The party counts through all its steps, whatever their design.
    _analytics->LogEvent(PartySpinCountEvent(index + 1, product.Id));
}

} // namespace Corvanne::Core

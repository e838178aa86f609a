/*
 * Carries a won discount from the spin to the offer that follows the wheel. ProgressAfterSpin
 * gives the percentage that the record keeps as its Progress; when the wheel has hidden,
 * OfferDiscount reads it and requests a campaign with it. Progress returns to zero once that offer
 * counts as seen, or in ApplyPurchase when something is bought through it. While it is not zero,
 * IsFinished keeps the wheel from counting as finished, even after the last step.
 */
#include "Core/Offers/SpinOffers/WheelDiscountProcessor.hpp"

#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/ShopEvents.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/CampaignExtensions.hpp"
#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Panels/PanelIds.hpp"
#include "Engine/Time.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

namespace {

// OfferDiscount requests its campaign at this spot and ApplyPurchase recognises the purchase by
// it, so both have to use the same one.
constexpr const char* DiscountOfferSpot = "wheel_discount_offer"_spot;
// Whoever closes the offer sooner has not seen what was won.
constexpr double ReadingSeconds = 2;

// Throws if the campaign doesn't say.
WheelDiscountRewardData RewardOf(const SpinStep& step, const Orbisk::ICampaign& campaign)
{
    return WheelDiscountRewardData::ListOf(*step.ProductOf(campaign)).at(step.Reward);
}

} // namespace

std::vector<WheelDiscountRewardData> WheelDiscountRewardData::ListOf(const Orbisk::ProductDef& product)
{
    std::vector<WheelDiscountRewardData> rewards;
    std::shared_ptr<const Utilities::BoxedList> entries;
    // Without the attribute the list is empty. Entries that are not maps are skipped and later
    // ones move up, so a reward's index counts the maps alone.
    if (!ProductDefExtensions::TryGetAttribute(product, "wheel_rewards"_setting, entries) || !entries)
        return rewards;
    for (auto& entry : *entries)
        if (auto reward = entry.As<std::shared_ptr<const Utilities::BoxedMap>>()) {
            auto name = Utilities::DictionaryExtensions::GetString(**reward, "reward_type"_setting);
            auto type = Utilities::ParseEnum<Core::RewardType>(name);
            if (!type)
                throw std::invalid_argument(fmt::format(
                    "[WheelDiscount] There is a wrong attribute to parse {} string to {}", name, "RewardType"));
            rewards.push_back({*type, Utilities::DictionaryExtensions::GetInt(**reward, "value"_setting)});
        }
    return rewards;
}

WheelDiscountProcessor::WheelDiscountProcessor()
    : SpinOfferProcessor("wheel discount offer", PanelIds::WheelDiscountBundle, SpinStep::WheelSpins)
{
}

void WheelDiscountProcessor::Initialize(const std::string& campaignName, const Campaign& campaign,
                                        const Orbisk::ProductList& products)
{
    SpinOfferProcessor::Initialize(campaignName, campaign, products);
    _campaignName = campaignName;
    CampaignExtensions::TryGetResultIdAttribute(campaign, _infoId);
    // OfferDiscount has no campaign at hand and needs the count to tell whether steps are left.
    _stepCount = static_cast<int>(SpinStep::ListOf(campaign, SpinStep::WheelSpins).size());
}

int WheelDiscountProcessor::ProgressAfterSpin(const BundleDataModel& record, const std::vector<SpinStep>& steps,
                                              const Campaign& campaign) const
{
    // Takes the step at CurrentStep, so it has to run before the record moves on. A discount of 30
    // gives 30, another chance gives 0.
    auto reward = RewardOf(steps[record.CurrentStep], campaign);
    return reward.IsDiscount() ? reward.Value : 0;
}

bool WheelDiscountProcessor::IsFinished(const BundleDataModel& record, const Campaign& campaign) const
{
    return record.Progress == 0 && SpinOfferProcessor::IsFinished(record, campaign);
}

void WheelDiscountProcessor::Report(const std::vector<SpinStep>& steps, int index, const Campaign& campaign,
                                    const Orbisk::ProductDef&)
{
    auto reward = RewardOf(steps[index], campaign);
    _analytics->LogEvent(WheelDiscountSpinEvent(
        reward.RewardType == RewardType::Discount ? fmt::format("discount_{}", reward.Value) : "more_chance"));
}

// ---- The discount

CampaignResult WheelDiscountProcessor::FinalResult(bool isClosedByPlayer, CampaignResult lastAttempt,
                                                   const Orbisk::ProductList& bought) const
{
    if (!isClosedByPlayer)
        return lastAttempt;
    return bought.empty() ? CampaignResult::Declined : CampaignResult::Aborted;
}

void WheelDiscountProcessor::PostprocessHide(CampaignResult) { Detach(OfferDiscount(_campaignName, _infoId)); }

Task<> WheelDiscountProcessor::OfferDiscount(std::string campaignName, std::string infoId)
{
    // The record is looked up anew after each wait, as it may have been removed meanwhile and an
    // iterator kept from before would dangle.
    auto find = [&] {
        auto record = _profile->BundleInfo.find(infoId);
        return record == _profile->BundleInfo.end() ? nullptr : &record->second;
    };
    auto won = [&] { return find() ? find()->Progress.Value() : 0; };
    if (won() == 0)
        co_return;
    co_await WaitWhile([this] { return _quellon->AnyCampaignInProgress(); }, UntilDisposed());
    double begin = Time::UnscaledNow();
    auto result = co_await _quellon->RequestCampaign(DiscountOfferSpot, {{"discount"_parameter, won()}});
    using enum CampaignResult;
    // The clock starts before the request, so the time until the offer appears counts too.
    // Declined after 1.5 seconds leaves the discount for later; after 3 seconds it is used up.
    bool isUnread = result == Declined && Time::UnscaledNow() < begin + ReadingSeconds;
    auto record = find();
    if (result == None || result == Failed || result == NoInternet || !record || isUnread)
        co_return; // the wheel offers it again
    record->Progress = 0;
    _profile->Save();
    // CurrentStep is already past the winning step. With 3 steps, a 3 ends the wheel, while a 2
    // leaves one more spin.
    if (record->CurrentStep >= _stepCount)
        Finish(campaignName, infoId);
}

void WheelDiscountProcessor::ApplyPurchase(const PurchaseInfo& purchase)
{
    SpinOfferProcessor::ApplyPurchase(purchase);
    auto record = _profile->BundleInfo.find(_infoId);
    // One that is approved only now was offered long ago.
    if (!purchase.Campaign || purchase.Placement != DiscountOfferSpot || record == _profile->BundleInfo.end())
        return;
    // Cleared at the purchase rather than when OfferDiscount resumes, so a game closed in between
    // does not offer the used discount again.
    record->second.Progress = 0;
    _profile->Save();
}

} // namespace Corvanne::Core

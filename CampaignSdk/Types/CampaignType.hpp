/*
 * Lists the kinds of campaign and ties them to two texts, the name used in code and a lower-case
 * one. EnumTable is found by the type of its argument, so generic enum helpers can reach the rows
 * without knowing this enum. A limited-time kind is a value of its own and not a flag on the plain
 * kind, so code that treats both alike has to name both.
 */
#pragma once

#include "Utilities/EnumTable.hpp"

namespace Corvanne::Orbisk {

// What a campaign asks of the player: to buy, to watch, to follow a link. Lto is one for a limited time.
enum class CampaignType {
    // The numbers are written out and don't follow the place in the list: Interstitial stands
    // second but is 2, as 1 is not taken.
    Subscription = 0,
    Interstitial = 2,
    RateReview = 3,
    RateReviewCustom = 3,
    External = 4,
    CrossPromo = 5,
    Notification = 6,
    RewardedVideo = 7,
    Banner = 8,
    InApp = 9,
    LtoInApp = 10,
    LtoSubscription = 11,
    LtoExternal = 12,
    LtoCrossPromo = 13,
    LtoRewardedVideo = 14,
    Bonus = 15,
    LtoBonus = 16,
    Mixed = 17,
    LtoMixed = 18,
};

// Only the argument's type matters, which is why it has no name. A kind added to the enum needs a
// row here as well, or a lookup finds no texts for it.
constexpr auto EnumTable(CampaignType)
{
    using enum CampaignType;
    return std::to_array<Utilities::EnumEntry<CampaignType>>(
        {{Subscription, "Subscription", "subscription"},
         {Interstitial, "Interstitial", "interstitial"},
         {RateReview, "RateReview", "rate_and_review"},
         {RateReviewCustom, "RateReviewCustom", "rate_and_review_custom"},
         {External, "External", "external"},
         {CrossPromo, "CrossPromo", "cross_promo"},
         {Notification, "Notification", "notification"},
         {RewardedVideo, "RewardedVideo", "rewarded_video"},
         {Banner, "Banner", "banner"},
         {InApp, "InApp", "inapp"},
         {LtoInApp, "LtoInApp", "limited_time_offer"},
         {LtoSubscription, "LtoSubscription", "subscription_limited_time_offer"},
         {LtoExternal, "LtoExternal", "external_limited_time_offer"},
         {LtoCrossPromo, "LtoCrossPromo", "cross_promo_limited_time_offer"},
         {LtoRewardedVideo, "LtoRewardedVideo", "rewarded_video_limited_time_offer"},
         {Bonus, "Bonus", "bonus_inapp"},
         {LtoBonus, "LtoBonus", "bonus_limited_time_offer"},
         {Mixed, "Mixed", "mixed"},
         {LtoMixed, "LtoMixed", "mixed_limited_time_offer"}});
}

// Mixed kinds belong here too, since their products may be of any kind. A test for RewardedVideo
// (7) alone would miss LtoRewardedVideo (14).
struct CampaignTypeUtils {
    // Those in which a video may be watched for a reward.
    static constexpr std::array RewardedCampaignTypes{CampaignType::RewardedVideo, CampaignType::LtoRewardedVideo,
                                                      CampaignType::Mixed, CampaignType::LtoMixed};
};

} // namespace Corvanne::Orbisk

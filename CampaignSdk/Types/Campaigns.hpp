// What the SDK answers when the game asks for a campaign at one of its spots: one of these records, or none. Whoever
// needs the kind asks for the class, or for the type.
#pragma once

#include "CampaignSdk/Types/CampaignType.hpp"
#include "CampaignSdk/Types/Creatives.hpp"
#include "CampaignSdk/Types/ProductDef.hpp"
#include "CampaignSdk/Types/SplashScreens.hpp"

#include <memory>
#include <string>

namespace Corvanne::Orbisk {

struct ICampaign {
    CampaignType Type;
    std::string Name;

    virtual ~ICampaign() = default;

protected:
    explicit ICampaign(CampaignType type) : Type(type) {}
};
using CampaignPtr = std::shared_ptr<const ICampaign>;

struct ICampaignWithCreative : ICampaign {
    std::shared_ptr<const ICreative> Creative; // null if its kind is unknown

protected:
    using ICampaign::ICampaign;
};
using CampaignWithCreativePtr = std::shared_ptr<const ICampaignWithCreative>;

struct ICampaignWithProducts : ICampaignWithCreative {
    ProductList Products; // all of the campaign's kind; a mixed campaign has any

protected:
    using ICampaignWithCreative::ICampaignWithCreative;
};

enum class BannerPosition { Top, Bottom };

constexpr auto EnumTable(BannerPosition)
{
    return std::to_array<Utilities::EnumEntry<BannerPosition>>(
        {{BannerPosition::Top, "Top"}, {BannerPosition::Bottom, "Bottom"}});
}

struct BannerCampaign final : ICampaign {
    BannerCampaign() : ICampaign(CampaignType::Banner) {}
    BannerPosition Position = BannerPosition::Top;
};

struct InterstitialCampaign final : ICampaign {
    InterstitialCampaign() : ICampaign(CampaignType::Interstitial) {}
    std::shared_ptr<const ISplashScreen> Screen; // null if its kind is unknown
};

struct RateReviewCampaign final : ICampaign {
    RateReviewCampaign() : ICampaign(CampaignType::RateReview) {}
};

struct NotificationCampaign final : ICampaignWithCreative {
    NotificationCampaign() : ICampaignWithCreative(CampaignType::Notification) {}
};

// Those that follow also come for a limited time; only their type then differs.
struct RewardedVideoCampaign final : ICampaignWithProducts {
    RewardedVideoCampaign() : ICampaignWithProducts(CampaignType::RewardedVideo) {}
};

struct BonusCampaign final : ICampaignWithProducts {
    BonusCampaign() : ICampaignWithProducts(CampaignType::Bonus) {}
};

struct InAppCampaign final : ICampaignWithProducts {
    InAppCampaign() : ICampaignWithProducts(CampaignType::InApp) {}
};

struct SubscriptionCampaign final : ICampaignWithProducts {
    SubscriptionCampaign() : ICampaignWithProducts(CampaignType::Subscription) {}
};

struct MixedCampaign final : ICampaignWithProducts {
    MixedCampaign() : ICampaignWithProducts(CampaignType::Mixed) {}
};

// These two differ by where they lead, whatever their type says.
struct CrossPromoCampaign final : ICampaignWithProducts {
    CrossPromoCampaign() : ICampaignWithProducts(CampaignType::CrossPromo) {}
};

struct ExternalPromoCampaign final : ICampaignWithProducts {
    ExternalPromoCampaign() : ICampaignWithProducts(CampaignType::External) {}
};

} // namespace Corvanne::Orbisk

#pragma once

#include "Core/Base/Config/ConfigSection.hpp"
#include "Core/Outside/Max/IMaxSdk.hpp"
#include "Engine/Math/Vector.hpp"

namespace Corvanne::Core {

// The advertisement units of each store. A kind of advertisement whose id is empty is never shown.
class MaxMediatorConfig final : public ConfigSection {
public:
    bool EnableLogging = false;
    bool EnableNotResponsiveSdk = false; // shows hear nothing of the SDK, to try out what happens then
    std::string BannerAdUnitIdGPS, InterAdUnitIdGPS, RewardAdUnitIdGPS;
    std::string BannerAdUnitIdIOS, InterAdUnitIdIOS, RewardAdUnitIdIOS;
    Color BannerBackgroundColor{1, 1, 1, 1};
    Color BannerCloseColor{0, 0, 0, 1};
    // Of the SDK that gathers bids beforehand.
    std::string AmazonAppIdAndroid, AmazonAppIdIOS;
    std::string AmazonBannerPhoneAndroid, AmazonBannerTabAndroid, AmazonBannerPhoneIOS, AmazonBannerTabIOS;
    std::string AmazonInterAndroid, AmazonInterIOS;
    std::string AmazonRewAndroid, AmazonRewIOS;

    // For the platform on which the game runs.
    const std::string& AdUnitId(MaxAdFormat format) const;
    const std::string& AmazonAppId() const;
    const std::string& AmazonSlotId(MaxAdFormat format, bool isTablet) const;

    std::string Name() const override { return "Applovin"; }
    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Core

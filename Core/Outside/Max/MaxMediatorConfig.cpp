/*
 * Holds the advertising settings and picks from them the id that fits the running platform.
 * Describe enters the fields under fixed names into a member table, which Members hands out. The
 * lookups below share one platform test and return references into this object, so a result lives
 * only as long as the config does.
 */
#include "Core/Outside/Max/MaxMediatorConfig.hpp"

#include "Engine/Application.hpp"

namespace Corvanne::Core {

using Utilities::Decoration;

const Utilities::MemberTable& MaxMediatorConfig::Members() const { return Utilities::TableOf<MaxMediatorConfig>(); }
void MaxMediatorConfig::Describe(Utilities::MemberTable& table)
{
    using C = MaxMediatorConfig;
    // The quoted name stands on its own beside the field pointer, so renaming a field in C++
    // leaves its name in the table as it was. A field that isn't entered here is missing from the
    // table.
    table.Member("EnableLogging", &C::EnableLogging);
    table.Member("EnableNotResponsiveSdk", &C::EnableNotResponsiveSdk);
    table.Member("BannerAdUnitIdGPS", &C::BannerAdUnitIdGPS).Below(Decoration::Label("Android"));
    table.Member("InterAdUnitIdGPS", &C::InterAdUnitIdGPS);
    table.Member("RewardAdUnitIdGPS", &C::RewardAdUnitIdGPS);
    table.Member("BannerAdUnitIdIOS", &C::BannerAdUnitIdIOS).Below(Decoration::Label("iOS"));
    table.Member("InterAdUnitIdIOS", &C::InterAdUnitIdIOS);
    table.Member("RewardAdUnitIdIOS", &C::RewardAdUnitIdIOS);
    table.Member("BannerBackgroundColor", &C::BannerBackgroundColor).Below(Decoration::Label("Banner"));
    table.Member("BannerCloseColor", &C::BannerCloseColor);
    table.Member("AmazonAppIdAndroid", &C::AmazonAppIdAndroid).Below(Decoration::Label("Bids"));
    table.Member("AmazonAppIdIOS", &C::AmazonAppIdIOS);
    table.Member("AmazonBannerPhoneAndroid", &C::AmazonBannerPhoneAndroid);
    table.Member("AmazonBannerTabAndroid", &C::AmazonBannerTabAndroid);
    table.Member("AmazonBannerPhoneIOS", &C::AmazonBannerPhoneIOS);
    table.Member("AmazonBannerTabIOS", &C::AmazonBannerTabIOS);
    table.Member("AmazonInterAndroid", &C::AmazonInterAndroid);
    table.Member("AmazonInterIOS", &C::AmazonInterIOS);
    table.Member("AmazonRewAndroid", &C::AmazonRewAndroid);
    table.Member("AmazonRewIOS", &C::AmazonRewIOS);
}

namespace {

// The one place where the platform is decided: whatever isn't an iPhone gets the Android ids.
bool IsIPhone() { return Application::Platform() == PlatformKind::IPhone; }

} // namespace

const std::string& MaxMediatorConfig::AdUnitId(MaxAdFormat format) const
{
    switch (format) {
    case MaxAdFormat::Rewarded:
        return IsIPhone() ? RewardAdUnitIdIOS : RewardAdUnitIdGPS;
    case MaxAdFormat::Interstitial:
        return IsIPhone() ? InterAdUnitIdIOS : InterAdUnitIdGPS;
    // Banners leave the switch for the return below it, which also gives a format unknown here an
    // answer.
    case MaxAdFormat::Banner:
        break;
    }
    return IsIPhone() ? BannerAdUnitIdIOS : BannerAdUnitIdGPS;
}

const std::string& MaxMediatorConfig::AmazonAppId() const { return IsIPhone() ? AmazonAppIdIOS : AmazonAppIdAndroid; }

const std::string& MaxMediatorConfig::AmazonSlotId(MaxAdFormat format, bool isTablet) const
{
    switch (format) {
    case MaxAdFormat::Rewarded:
        return IsIPhone() ? AmazonRewIOS : AmazonRewAndroid;
    case MaxAdFormat::Interstitial:
        return IsIPhone() ? AmazonInterIOS : AmazonInterAndroid;
    case MaxAdFormat::Banner:
        break;
    }
    // Only banners have a slot of their own for tablets. An interstitial with isTablet set has
    // already returned the same slot as on a phone.
    if (isTablet)
        return IsIPhone() ? AmazonBannerTabIOS : AmazonBannerTabAndroid;
    return IsIPhone() ? AmazonBannerPhoneIOS : AmazonBannerPhoneAndroid;
}

} // namespace Corvanne::Core

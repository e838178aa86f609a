/*
 * Ties the fields of the config to the names they are read by, and builds the list of links that
 * open no campaign. Describe lists the fields, some with the name of a remote feature as well.
 * OnConfigUpdated joins the game's links with the server's, so it has to run again whenever either
 * of them changes.
 */
#include "Core/Money/Campaigns/QuellonConfig.hpp"

#include "Engine/Log.hpp"

namespace Corvanne::Core {

using namespace Utilities;

const Utilities::MemberTable& QuellonConfig::Members() const { return Utilities::TableOf<QuellonConfig>(); }
void QuellonConfig::Describe(MemberTable& table)
{
    using C = QuellonConfig;
    table.Member("EnableServiceLogging", &C::EnableServiceLogging);
    table.Member("NameGPS", &C::NameGPS);
    table.Member("NameIOS", &C::NameIOS);
    table.Member("ConfigGPS", &C::ConfigGPS);
    table.Member("ConfigIOS", &C::ConfigIOS);
    table.Member("CurrencyRatePath", &C::CurrencyRatePath);
    table.Member("RevenueLevelsPath", &C::RevenueLevelsPath);
    table.Member("RevenueCountryPath", &C::RevenueCountryPath);
    table.Member("TrialConversionPath", &C::TrialConversionPath);
    table.Member("ConsentGivenEvent", &C::ConsentGivenEvent);
    table.Member("SessionStartedEvent", &C::SessionStartedEvent);
    table.Member("HotSessionStartedEvent", &C::HotSessionStartedEvent);
    table.Member("BannerDefaultEvent", &C::BannerDefaultEvent);
    table.Member("InterstitialFailedEvent", &C::InterstitialFailedEvent);
    table.Member("InterstitialShowedEvent", &C::InterstitialShowedEvent);
    table.Member("RewardedVideoFailedEvent", &C::RewardedVideoFailedEvent);
    table.Member("RewardedVideoShowedEvent", &C::RewardedVideoShowedEvent);
    table.Member("CampaignClosedEvent", &C::CampaignClosedEvent);
    table.Member("OfferFinishedEvent", &C::OfferFinishedEvent);
    table.Member("SourceParam", &C::SourceParam);
    table.Member("AwayTimeParam", &C::AwayTimeParam);
    table.Member("DeepLinkParam", &C::DeepLinkParam);
    table.Member("CampaignParam", &C::CampaignParam);
    table.Member("CampaignTypeParam", &C::CampaignTypeParam);
    // From here on many fields also name a remote feature. The feature's name needn't resemble the
    // field's: RewardTimeout goes by rv_timeout.
    table.Member("QuellonCreativesLoadingTimeout", &C::QuellonCreativesLoadingTimeout)
        .Remote(QuellonCreativesLoadingTimeoutFeature);
    table.Member("ForceSyncOnFocusAfter", &C::ForceSyncOnFocusAfter).Remote(ForceSyncOnFocusAfterFeature);
    table.Member("RewardTimeout", &C::RewardTimeout).Remote(RewardTimeoutFeature);
    table.Member("VisibleCloseBannerButton", &C::VisibleCloseBannerButton).Remote(VisibleCloseBannerButtonFeature);
    table.Member("ShowErrorPopupAfterCancelPurchase", &C::ShowErrorPopupAfterCancelPurchase)
        .Remote(ShowErrorPopupAfterCancelPurchaseFeature);
    table.Member("BannerBackgroundAdditionalHeight", &C::BannerBackgroundAdditionalHeight)
        .Remote(BannerBackgroundAdditionalHeightFeature);
    table.Member("LimitedTimeOfferAlertEnabled", &C::LimitedTimeOfferAlertEnabled)
        .Remote(LimitedTimeOfferAlertEnabledFeature);
    table.Member("VisibleCloseInterButton", &C::VisibleCloseInterButton).Remote(VisibleCloseInterButtonFeature);
    table.Member("DeepLinkBonusNotUsedError", &C::DeepLinkBonusNotUsedError)
        .Remote(DeepLinkBonusNotUsedErrorFeature, true);
    // Kept as raw JSON text here; OnConfigUpdated parses it.
    table.Member("DeepLinkExcludeRemote", &C::DeepLinkExcludeRemote).Remote(DeepLinkExcludeFeature, true).Hidden();
    table.Member("DeepLinkExcludeLocal", &C::DeepLinkExcludeLocal);
    table.LeaveOut(&C::DeepLinkExcludeList); // made of the two above
    table.Member("CanvasSortingOrder", &C::CanvasSortingOrder);
}

void QuellonConfig::OnConfigUpdated()
{
    // Cleared first, so that a list from an earlier update doesn't outlive the server's value.
    DeepLinkExcludeList.reset();
    // The game's own links alone make no list: with DeepLinkExcludeLocal filled and the remote
    // text empty, the optional stays without a value.
    if (DeepLinkExcludeRemote.empty())
        return;
    // The local links go in before the parsing, so they hold even if the remote text turns out
    // invalid.
    auto& list = DeepLinkExcludeList.emplace(DeepLinkExcludeLocal.begin(), DeepLinkExcludeLocal.end());
    try {
        // Read into a set of its own, so that a failure partway adds nothing to the list.
        std::set<std::string> remote;
        JsonReader reader{std::string(DeepLinkExcludeFeature)};
        reader.Read(ParseJson(DeepLinkExcludeRemote, DeepLinkExcludeFeature), remote);
        // Local a and b with remote b and c give a, b and c; the second b stays behind in remote
        // and goes with it.
        list.merge(remote);
    } catch (const std::exception&) {
        Log::Error("Feature \"" + std::string(DeepLinkExcludeFeature) + "\" has invalid value");
    }
}

} // namespace Corvanne::Core

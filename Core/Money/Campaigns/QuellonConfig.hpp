#pragma once

#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Core/Base/Config/CommonConfig.hpp"

#include <cstdint>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace Corvanne::Core {

// What the game's side of the campaign SDK has to know: the files it starts with, the names of the spots and of their
// parameters, and how long offers and advertisements may take.
class QuellonConfig final : public ConfigSection {
public:
    bool EnableServiceLogging = false;
    // The application's name at the SDK and its packaged campaigns, for either store.
    std::string NameGPS = "game gps";
    std::string NameIOS = "game ios";
    std::string ConfigGPS = "Quellon-GPS.json";
    std::string ConfigIOS = "Quellon-IOS.json";
    std::string CurrencyRatePath = "currency_rates.json";
    std::string RevenueLevelsPath = "revenue-levels.json";
    std::string RevenueCountryPath = "revenue-per-country.json";
    std::string TrialConversionPath = "trial-conversion.json";

    // Spots
    std::string ConsentGivenEvent = "consent_given"_spot; // the first launch ever
    std::string SessionStartedEvent = "session_start"_spot;
    std::string HotSessionStartedEvent = "hot_session_start"_spot; // the player came back to the running game
    std::string BannerDefaultEvent = "banner_default"_spot;        // decides whether there may be a banner
    std::string InterstitialFailedEvent = "interstitial_failed"_spot;
    std::string InterstitialShowedEvent = "interstitial_showed"_spot;
    std::string RewardedVideoFailedEvent = "rewarded_video_failed"_spot;
    std::string RewardedVideoShowedEvent = "rewarded_video_showed"_spot;
    std::string CampaignClosedEvent = "campaign_closed"_spot;
    std::string OfferFinishedEvent = "offer_finished"_spot; // a limited-time offer ended

    // Parameters of spots
    std::string SourceParam = "source"_parameter; // the spot that led here
    std::string AwayTimeParam = "away_time"_parameter;
    std::string DeepLinkParam = "deep_link"_parameter;
    std::string CampaignParam = "campaign"_parameter;
    std::string CampaignTypeParam = "campaign_type"_parameter;

    float QuellonCreativesLoadingTimeout = 10; // times are seconds
    float ForceSyncOnFocusAfter = 60;          // a pause this long brings new campaigns even while one runs
    float RewardTimeout = 5;                   // for a rewarded video to load
    bool VisibleCloseBannerButton = true;
    bool ShowErrorPopupAfterCancelPurchase = false;
    float BannerBackgroundAdditionalHeight = 4;
    bool LimitedTimeOfferAlertEnabled = true; // badges of offers that were not opened yet are marked
    bool VisibleCloseInterButton = true;
    bool DeepLinkBonusNotUsedError = false; // tell whoever opens a link's bonus without the link
    // Links that open no campaign: a JSON array from the server, empty for none, and the game's own.
    std::string DeepLinkExcludeRemote;
    std::vector<std::string> DeepLinkExcludeLocal;
    // Both together; none while the server names none.
    std::optional<std::set<std::string>> DeepLinkExcludeList;
    std::int16_t CanvasSortingOrder = 900;
    static constexpr bool DeveloperMode = false;

    // User properties that campaigns are chosen by
    static constexpr char GameModeKey[] = "game_mode";
    static constexpr char LevelKey[] = "level";
    static constexpr char MaxLevelKey[] = "max_level";

    // Spots. Chest and gift are also the ids of what is shown there.
    static constexpr const char* NoAds = "no_ads"_spot;
    static constexpr const char* ProgressChestEvent = "progress_chest"_spot;
    static constexpr const char* DailyGiftEvent = "daily_gift"_spot;
    static constexpr const char* BannerCloseButtonEvent = "banner_close_button"_spot;
    static constexpr const char* InterNotifierCloseButton = "inter_notifier_close_button"_spot;

    // Attributes of products and creatives
    static constexpr const char* ShareAppAttribute = "share_app"_setting;
    static constexpr const char* SocialTappedPromoAttribute = "social_tapped_promo"_setting;
    static constexpr const char* DeepLinkAttribute = "required_deep_link"_setting;
    static constexpr const char* CloseButtonOverridesAttribute = "close_button_overrides"_setting;
    static constexpr const char* LimitedTimeOfferAlertEnabledAttribute = "alert_enabled"_setting;
    static constexpr const char* CustomPrefabAttribute = "custom_prefab"_setting; // a badge with a view of its own

    // Panels
    static constexpr char InterLoaderPanel[] = "InterLoaderPanel";
    static constexpr char InterInformPanel[] = "InterInformPanel";
    static constexpr char InterCountdownPanel[] = "InterCountdownPanel";
    static constexpr char RewardLoaderPanel[] = "RewardLoaderPanel";
    static constexpr char FullscreenCreativePanel[] = "FullscreenCreativePanel";
    static constexpr char ImageCreativePanel[] = "ImageCreativePanel";
    static constexpr char BundleCreativePanel[] = "BundleCreativePanel";

    // Remote features
    static constexpr std::string_view DeepLinkExcludeFeature = "deep_link_exclude";
    static constexpr std::string_view DeepLinkBonusNotUsedErrorFeature =
        CommonConfig::NewsFeedBonusNotUsedDeepLinkErrorFeature;
    static constexpr std::string_view LimitedTimeOfferAlertEnabledFeature = "lto_alert_enabled";
    static constexpr std::string_view VisibleCloseInterButtonFeature = "visible_close_inter_button";
    static constexpr std::string_view BannerBackgroundAdditionalHeightFeature = "banner_background_additional_height";
    static constexpr std::string_view VisibleCloseBannerButtonFeature = "visible_close_banner_button";
    static constexpr std::string_view ShowErrorPopupAfterCancelPurchaseFeature =
        "show_error_popup_after_cancel_purchase";
    static constexpr std::string_view RewardTimeoutFeature = "rv_timeout";
    static constexpr std::string_view ForceSyncOnFocusAfterFeature = "force_sync_on_focus_after";
    static constexpr std::string_view QuellonCreativesLoadingTimeoutFeature = "quellon_creatives_loading_timeout";

    std::string Name() const override { return "Quellon"; }
    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);
    void OnConfigUpdated() override;
};

} // namespace Corvanne::Core

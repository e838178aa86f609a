#pragma once

#include "Core/Base/Config/ConfigSection.hpp"
#include "Core/Base/Config/WalletSettings.hpp"
#include "Engine/Math/Vector.hpp"
#include "Utilities/EnumExtensions.hpp"

#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace Corvanne::Core {

// How the picture of the screen is blurred behind the loading view.
enum class BlurMode { None, FastBlur, MediumBlur, DetailBlur };
constexpr auto EnumTable(BlurMode) { return Utilities::OwnNames<BlurMode>(); }
enum class DownSamplingRate { None, x1, x2, x4, x8 };
constexpr auto EnumTable(DownSamplingRate) { return Utilities::OwnNames<DownSamplingRate>(); }
enum class FilterMode { Point, Bilinear, Trilinear };
constexpr auto EnumTable(FilterMode) { return Utilities::OwnNames<FilterMode>(); }

// One of the hints of the loading view, which chooses them by tag.
struct HintInfo {
    std::string Tag;
    Utilities::AssetReference Ref; // the hint's view
    static void Describe(Utilities::MemberTable& table);
};

// When to ask again for a consent that was not given.
struct UsercentricsConsentRequestModel {
    int RequestAfterDays = 1;
    int MaxRequestAttempts = 2;
    static void Describe(Utilities::MemberTable& table);
};

// The settings of the framework's shared features, with look-ups of what a wallet can hold. Names are compared exactly.
class CommonConfig final : public ConfigSection {
public:
    Color BlurDefaultColor{0.85f, 0.85f, 0.85f, 1};
    float BlurFactor = 1;
    int BlurIterations = 2;
    Core::BlurMode BlurMode = Core::BlurMode::FastBlur;
    DownSamplingRate BlurDownSamplingRate = DownSamplingRate::x2;
    DownSamplingRate BlurReductionRate = DownSamplingRate::x2;
    FilterMode BlurFilterMode = FilterMode::Bilinear;
    std::vector<std::string> BlurIgnoreLayers; // node layers that the picture leaves out
    Utilities::AssetReference RefillBackground;
    float RefillBackgroundFadeInTime = 0.1f; // times are seconds unless something else is said
    float RefillBackgroundFadeOutTime = 0.1f;
    float GdprDelay = 0.5f;
    float PurchasesRestoreTimeout = 2.5f;
    float PurchaseStoreInitRetryTimeoutSecs = 10;
    std::vector<CurrencySettings> Currencies;
    std::vector<CollectionsSettings> Collections;
    std::vector<NonConsumablesSettings> NonConsumables;
    SubscriptionsSettings Subscription;
    std::vector<HintInfo> Hints;
    std::set<std::string> AvailableHintTags;
    float AcceptableLoadingTime = 2; // longer loads show a hint instead of a blurred picture
    float DebugLoadingDelay = 0;     // makes every module's loading longer in development builds
    float MinimumHintTime = 2;
    float RemoteConfigTimeout = 2.5f;
    Vector2 TabPopupCanvasRes{1080, 1920}; // reference resolutions on tablets and phones
    Vector2 TabScreenCanvasRes{1080, 1920};
    Vector2 PhonePopupCanvasRes{1080, 1920};
    Vector2 PhoneScreenCanvasRes{1080, 1920};
    bool NewsFeedInteractAlert = false;
    float NewsFeedImpressionDelay = 1;
    float NewsFeedCreativeLoadTimeout = 10;
    int NewsFeedStorageHandlerLimit = 10;
    std::string LevelsLink; // address of the remote level packs
    int LevelsPackSize = 0;
    int LevelsLoadTimeout = 6;
    std::string RulesetID = "KtrgWq8ZbeNhLy"; // of the consent platform's account
    UsercentricsConsentRequestModel ConsentRequestRepeat;
    int ConsentInitializeTimeout = 10;
    int FreeMemoryAlertCount = 0; // free megabytes at or below which nothing is saved and the player is warned
    int FreeMemoryAlertAlertDelayIOS = 5;
    std::string RemoteCurrencyRatesUrl = "https://cdn.corvanne.example/media/remote-constant/currency-rates.json";

    static constexpr std::string_view AcceptableLoadingTimeFeature = "blur_acceptable_loading_time";
    static constexpr std::string_view NewsFeedInteractAlertFeature = "news_feed_interact_alert";
    static constexpr std::string_view NewsFeedImpressionDelayFeature = "news_feed_impression_delay";
    static constexpr std::string_view NewsFeedCreativeLoadTimeoutFeature = "news_feed_creative_load_timeout";
    static constexpr std::string_view NewsFeedBonusNotUsedDeepLinkErrorFeature =
        "news_feed_bonus_not_used_deep_link_error";
    static constexpr std::string_view LevelsLinkFeature = "levels_link";
    static constexpr std::string_view ConsentRequestRepeatFeature = "consent_request_repeat";
    static constexpr std::string_view ConsentInitializeTimeoutFeature = "consent_initialize_timeout";
    static constexpr std::string_view FreeMemoryAlertCountFeature = "free_memory_alert_count";
    static constexpr std::string_view RemoteCurrencyRatesUrlFeature = "remote_currency_rates_url";

    CommonConfig();
    std::string Name() const override { return "Common"; }
    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);

    // The first of that name, or null.
    const CurrencySettings* GetCurrencySettings(std::string_view name) const;
    const NonConsumablesSettings* GetNonConsumableSettings(std::string_view name) const;
    const CollectionsSettings* GetCollectionSettings(std::string_view name) const;
    const CollectionItemSettings* GetCollectionItemSettings(const CollectionsSettings* collection,
                                                            std::string_view item) const;
    const CollectionItemSettings* GetCollectionItemSettings(std::string_view collection, std::string_view item) const
    {
        return GetCollectionItemSettings(GetCollectionSettings(collection), item);
    }

    // The same by enumeration member.
    template <Utilities::ListedEnum E>
    const CurrencySettings* GetCurrencySettings(E type) const
    {
        return GetCurrencySettings(Utilities::EnumExtensions::ToMemberNameSlow(type));
    }
    template <Utilities::ListedEnum E>
    const NonConsumablesSettings* GetNonConsumableSettings(E type) const
    {
        return GetNonConsumableSettings(Utilities::EnumExtensions::ToMemberNameSlow(type));
    }
    template <Utilities::ListedEnum E>
    const CollectionsSettings* GetCollectionSettings(E type) const
    {
        return GetCollectionSettings(Utilities::EnumExtensions::ToMemberNameSlow(type));
    }
    template <Utilities::ListedEnum C, Utilities::ListedEnum I>
    const CollectionItemSettings* GetCollectionItemSettings(C collection, I item) const
    {
        return GetCollectionItemSettings(GetCollectionSettings(collection),
                                         Utilities::EnumExtensions::ToMemberNameSlow(item));
    }
};

} // namespace Corvanne::Core

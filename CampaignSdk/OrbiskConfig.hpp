#pragma once

#include "CampaignSdk/Types/DeviceState.hpp"
#include "CampaignSdk/Types/Environment.hpp"
#include "CampaignSdk/Types/SubscriptionStatus.hpp"
#include "Engine/Math/Vector.hpp"

#include <filesystem>
#include <optional>
#include <string>

namespace Corvanne::Orbisk {

// Where the SDK's package keeps things.
struct PackageInfo {
    static constexpr std::string_view Version = "1.5.0";
    static constexpr std::string_view FolderName = "com.campaigns.client-sdk";
    static constexpr std::string_view ResourcesFolder = "Orbisk"; // of the badges' templates
    static std::filesystem::path PersistentPath();
};

// The canvas on which the SDK shows what it loads.
struct PresenterSettings {
    int SortingOrder = 32767;
    Vector2 ReferenceResolution{1080, 1920};
    float MatchWidthOrHeight = 0;
};

// What the SDK is started with.
struct OrbiskConfig {
    std::string AppNameIOS, ConfigPathIOS; // on iPhones
    std::string AppNameGP, ConfigPathGP;   // on Android
    std::filesystem::path StoragePath = PackageInfo::PersistentPath();
    std::string CustomClientId; // empty: the SDK chooses
    Orbisk::PresenterSettings PresenterSettings;
    Orbisk::Environment Environment = Orbisk::Environment::Production;
    Orbisk::SubscriptionStatus SubscriptionStatus = Orbisk::SubscriptionStatus::Inactive;
    Orbisk::AuthorizationStatus AuthorizationStatus = Orbisk::AuthorizationStatus::Unauthorized;
    std::optional<bool> IsGdprApplied; // nothing is reported without an answer
    bool IsLoggingEnabled = true;
    // Tables of the streaming assets, from which a player's value is worked out.
    std::string RevenuePerCountryPath, RevenueLevelsPath, DefaultCurrencyRatesPath, SubscriptionMultipliersPath;
};

} // namespace Corvanne::Orbisk

#pragma once

#include "CampaignSdk/Types/Environment.hpp"
#include "CampaignSdk/Types/SubscriptionStatus.hpp"
#include "Core/Base/Audio/AudioState.hpp"
#include "Core/Base/Profile/BundleDataModel.hpp"
#include "Core/Base/Profile/LevelsInfo.hpp"
#include "Core/Base/Profile/ProfileSection.hpp"
#include "Core/Base/Profile/ProfileStates.hpp"
#include "Engine/Time.hpp"
#include "Utilities/DateTime.hpp"

#include <deque>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

namespace Corvanne::Core {

// What the framework's features remember about the player. It is a plain record: its users change the members and, for
// those that don't save themselves (see SectionLoaded), ask for a save.
class CommonProfile final : public ProfileSection {
    template <class T>
    using Property = Property<T>;
    template <class T>
    using ObservableList = ObservableList<T>;
    template <class K, class V>
    using ObservableMap = ObservableMap<K, V>;
    using DateTime = Utilities::DateTime;
    using TimeSpan = Utilities::TimeSpan;

public:
    DateTime FirstOpen;                // When the game was first started.
    std::optional<DateTime> PauseTime; // When the player last left: focus lost, paused or quit.
    std::optional<DateTime> LastPresentationConsentData;
    ConsentInteraction ConsentStatus = ConsentInteraction::NoInteraction;
    bool MustAnswerAboutData = true; // By the law where the player was last; as long as that isn't known, too.
    Property<int> PresentationConsentCount;
    Property<GdprState> Gdpr;
    Property<AttState> Att;
    Property<NotificationAccessState> NotificationAccessGranted;
    Property<bool> RateUsAccepted;
    Property<int> Session{-1};                  // Not saved; the session's number is told by the user information.
    Property<float> TotalPlayTime;              // In seconds.
    Property<int> DayOneSessionPlayMinutes{-1}; // Whole minutes played in the first 24 hours.
    Property<AudioState> Music;
    Property<AudioState> Sounds;
    Property<bool> LogsWidgetEnabled;
    Property<bool> Vibrations{true};
    Property<int> DailyGiftGrade;
    Property<std::optional<DateTime>> DailyGiftAvailableDate; // Old form of the next one.
    Property<DateTime> DailyGiftAvailabilityDate;
    double DailyGiftWait = 0;    // How many seconds before that date the last gift was taken; 0 in old files.
    DateTime DailyGiftDateAhead; // The same date by a clock that has been put back since.
    Property<int> ProgressChestLastPoints{-1};
    Property<int> ProgressChestGrade;
    Property<int> ProgressChestPoints;
    Property<int> PassedLevels; // Old form like the next three; now in LevelsInfo.
    Property<int> RepeatLevel;
    std::vector<int> RepeatLevelChain;
    int LevelsCount = -1;
    std::optional<std::map<std::string, Core::LevelsInfo>> LevelsInfo; // By progress mode: "common", "repeat".
    Property<bool> SkipAds;
    Property<int> RewardedVideoCounter;
    Property<int> InterVideoCounter;
    Property<OverlayModuleState> OverlayFpsState{OverlayModuleState::BACKGROUND};
    Property<OverlayModuleState> OverlayRamState{OverlayModuleState::BACKGROUND};
    Property<OverlayModuleState> OverlayAudioState{OverlayModuleState::BACKGROUND};
    Property<OverlayModuleState> OverlayAdvancedState{OverlayModuleState::BACKGROUND};
    std::map<std::string, Property<int>> RewardedProducts;
    std::map<std::string, Property<std::uint32_t>> Collections; // What the player owns, by name, down to Wallet.
    std::map<std::string, Property<TimeSpan>> Timers;
    ObservableMap<std::string, Property<bool>> NonConsumables;
    ObservableMap<std::string, Property<int>> Wallet;
    std::map<std::string, std::uint32_t> CollectionsCache; // Amounts that the wallet has still to add.
    std::map<std::string, double> TimersCache;
    std::map<std::string, int> WalletCache;
    std::map<std::string, BundleDataModel> BundleInfo; // Progress of offers of several steps.
    std::set<std::string> DeleteInfo;                  // Offers whose progress is about to be removed.
    // That of earlier and later offers of the same names, by name and end. A clock that stood wrong comes back to them.
    std::map<std::string, BundleDataModel> OtherOffers;
    std::set<std::string> UsedCurrencies; // Currencies whose starting amount was given.
    std::set<std::string> UsedDeepLinks;
    std::map<std::string, std::set<std::string>> UntoldPresents; // Products taken, by campaign; see QuellonCampaigns.
    Property<Orbisk::SubscriptionStatus> SubscriptionStatus;
    Property<std::string> SubscriptionProduct;
    Property<DateTime> SubscriptionExpireDate{Time::UtcNow()};
    std::set<std::string> ViewedLimitedTimeOffer;
    ObservableList<std::string> ViewedNews;
    Property<double> LTV;                                                     // What the player has been worth so far.
    nlohmann::ordered_map<std::string, std::deque<float>> AverageLoadingTime; // Never saved; see ModuleHistory.
    Property<bool> ConsentGivenEventSent;
    Property<Orbisk::Environment> Env{Orbisk::Environment::Staging};
    Property<int> PurchasesCounter;
    std::set<std::string> BoughtNonConsumables;
    bool ResetPurchasesInProgress = false;
    Property<bool> AmazonTestMode;
    Property<bool> MistplayUser;
    Property<std::string> Email;
    bool AdjustSupportNewEvents = false;
    std::set<std::string> AdjustUniqueEventsSent;          // Milestones told to attribution.
    std::map<std::string, int> AdjustRepeatableEventsSent; // The last multiple told, by milestone.

    std::string Name() const override { return "Common"; }
    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);

protected:
    void SectionCreated() override;
    void SectionLoaded() override;

private:
    void RepairOldData();
};

} // namespace Corvanne::Core

/*
 * Tells the saving code which members of the common section go into its JSON, sets starting values
 * and brings loaded data up to date. Describe fills the table that Members hands to ProfileFiles,
 * for reading as well as writing. SectionLoaded first runs RepairOldData, which carries values
 * from old members into those now used, and only then subscribes to the properties that save
 * themselves. The old members stay in the table because the repair needs what older files hold in
 * them.
 */
#include "Core/Base/Profile/CommonProfile.hpp"

#include "Core/Base/Services/BuildInfo.hpp"

namespace Corvanne::Core {

// ProfileFiles may hold pointers to entries of this table until the text is made, so the table has
// to outlive the call.
const Utilities::MemberTable& CommonProfile::Members() const { return Utilities::TableOf<CommonProfile>(); }
void CommonProfile::Describe(Utilities::MemberTable& table)
{
    // Without this call the members of the base class would be missing from the table, and so
    // neither read nor written.
    ProfileSection::Describe(table);
    table.Member("FirstOpen", &CommonProfile::FirstOpen);
    table.Member("PauseTime", &CommonProfile::PauseTime);
    table.Member("LastPresentationConsentData", &CommonProfile::LastPresentationConsentData);
    table.Member("ConsentStatus", &CommonProfile::ConsentStatus);
    table.Member("MustAnswerAboutData", &CommonProfile::MustAnswerAboutData);
    table.Member("PresentationConsentCount", &CommonProfile::PresentationConsentCount);
    table.Member("Gdpr", &CommonProfile::Gdpr);
    table.Member("Att", &CommonProfile::Att);
    table.Member("NotificationAccessGranted", &CommonProfile::NotificationAccessGranted);
    table.Member("RateUsAccepted", &CommonProfile::RateUsAccepted);
    // ProfileFiles::ContentOf skips a member marked like this, so the number of one run is not
    // written for the next.
    table.Member("Session", &CommonProfile::Session).NotSaved();
    table.Member("TotalPlayTime", &CommonProfile::TotalPlayTime);
    table.Member("DayOneSessionPlayMinutes", &CommonProfile::DayOneSessionPlayMinutes);
    table.Member("Music", &CommonProfile::Music);
    table.Member("Sounds", &CommonProfile::Sounds);
    table.Member("LogsWidgetEnabled", &CommonProfile::LogsWidgetEnabled);
    table.Member("Vibrations", &CommonProfile::Vibrations);
    table.Member("DailyGiftGrade", &CommonProfile::DailyGiftGrade);
    // Still listed so that an older file can fill it; RepairOldData then takes the date over into
    // DailyGiftAvailabilityDate.
    table.Member("DailyGiftAvailableDate", &CommonProfile::DailyGiftAvailableDate);
    table.Member("DailyGiftAvailabilityDate", &CommonProfile::DailyGiftAvailabilityDate);
    table.Member("DailyGiftWait", &CommonProfile::DailyGiftWait);
    table.Member("DailyGiftDateAhead", &CommonProfile::DailyGiftDateAhead);
    table.Member("ProgressChestLastPoints", &CommonProfile::ProgressChestLastPoints);
    table.Member("ProgressChestGrade", &CommonProfile::ProgressChestGrade);
    table.Member("ProgressChestPoints", &CommonProfile::ProgressChestPoints);
    table.Member("PassedLevels", &CommonProfile::PassedLevels);
    table.Member("RepeatLevel", &CommonProfile::RepeatLevel);
    table.Member("RepeatLevelChain", &CommonProfile::RepeatLevelChain);
    table.Member("LevelsCount", &CommonProfile::LevelsCount);
    table.Member("LevelsInfo", &CommonProfile::LevelsInfo);
    table.Member("SkipAds", &CommonProfile::SkipAds);
    table.Member("RewardedVideoCounter", &CommonProfile::RewardedVideoCounter);
    table.Member("InterVideoCounter", &CommonProfile::InterVideoCounter);
    table.Member("OverlayFpsState", &CommonProfile::OverlayFpsState);
    table.Member("OverlayRamState", &CommonProfile::OverlayRamState);
    table.Member("OverlayAudioState", &CommonProfile::OverlayAudioState);
    table.Member("OverlayAdvancedState", &CommonProfile::OverlayAdvancedState);
    table.Member("RewardedProducts", &CommonProfile::RewardedProducts);
    table.Member("Collections", &CommonProfile::Collections);
    table.Member("Timers", &CommonProfile::Timers);
    table.Member("NonConsumables", &CommonProfile::NonConsumables);
    table.Member("Wallet", &CommonProfile::Wallet);
    // The three caches are saved like the wallet itself, so amounts still waiting to be added
    // outlast a restart.
    table.Member("CollectionsCache", &CommonProfile::CollectionsCache);
    table.Member("TimersCache", &CommonProfile::TimersCache);
    table.Member("WalletCache", &CommonProfile::WalletCache);
    table.Member("BundleInfo", &CommonProfile::BundleInfo);
    table.Member("DeleteInfo", &CommonProfile::DeleteInfo);
    table.Member("OtherOffers", &CommonProfile::OtherOffers);
    table.Member("UsedCurrencies", &CommonProfile::UsedCurrencies);
    table.Member("UsedDeepLinks", &CommonProfile::UsedDeepLinks);
    table.Member("UntoldPresents", &CommonProfile::UntoldPresents);
    table.Member("SubscriptionStatus", &CommonProfile::SubscriptionStatus);
    table.Member("SubscriptionProduct", &CommonProfile::SubscriptionProduct);
    table.Member("SubscriptionExpireDate", &CommonProfile::SubscriptionExpireDate);
    table.Member("ViewedLimitedTimeOffer", &CommonProfile::ViewedLimitedTimeOffer);
    table.Member("ViewedNews", &CommonProfile::ViewedNews);
    table.Member("LTV", &CommonProfile::LTV);
    table.Member("ConsentGivenEventSent", &CommonProfile::ConsentGivenEventSent);
    table.Member("Env", &CommonProfile::Env);
    table.Member("PurchasesCounter", &CommonProfile::PurchasesCounter);
    table.Member("BoughtNonConsumables", &CommonProfile::BoughtNonConsumables);
    table.Member("ResetPurchasesInProgress", &CommonProfile::ResetPurchasesInProgress);
    table.Member("AmazonTestMode", &CommonProfile::AmazonTestMode);
    table.Member("MistplayUser", &CommonProfile::MistplayUser);
    table.Member("Email", &CommonProfile::Email);
    table.Member("AdjustSupportNewEvents", &CommonProfile::AdjustSupportNewEvents);
    table.Member("AdjustUniqueEventsSent", &CommonProfile::AdjustUniqueEventsSent);
    table.Member("AdjustRepeatableEventsSent", &CommonProfile::AdjustRepeatableEventsSent);
}

void CommonProfile::SectionCreated()
{
    // Replaces the default of -1, so that 0 means a count that has begun. A section that gets its
    // data from a file without this member keeps -1 and can be told apart.
    DayOneSessionPlayMinutes = 0;
    // Any other build environment leaves Env as it is, which is Staging by default.
    if (BuildInfo::Environment() == Environment::Production)
        Env = Orbisk::Environment::Production;
    else if (BuildInfo::Environment() == Environment::Staging)
        Env = Orbisk::Environment::Staging;
}

void CommonProfile::SectionLoaded()
{
    // Has to come before the subscriptions: after them, each repaired property would ask for a
    // save of its own.
    RepairOldData();
    // A property that is missing from this list changes in memory only, until something else asks
    // for a save. Plain members such as ConsentStatus can't be listed at all, so whoever changes
    // them has to ask.
    SubscribeOn(DayOneSessionPlayMinutes);
    SubscribeOn(Gdpr);
    SubscribeOn(Att);
    SubscribeOn(NotificationAccessGranted);
    SubscribeOn(RateUsAccepted);
    SubscribeOn(Music);
    SubscribeOn(Sounds);
    SubscribeOn(Vibrations);
    SubscribeOn(DailyGiftGrade);
    SubscribeOn(DailyGiftAvailabilityDate);
    SubscribeOn(ProgressChestLastPoints);
    SubscribeOn(ProgressChestGrade);
    SubscribeOn(ProgressChestPoints);
    SubscribeOn(SubscriptionStatus);
    SubscribeOn(SubscriptionExpireDate);
    SubscribeOn(SubscriptionProduct);
    SubscribeOn(MistplayUser);
    SubscribeOn(Email);
    SubscribeOn(ViewedNews);
    SubscribeOn(ConsentGivenEventSent);
    SubscribeOn(Env);
}

// None of this asks for a save: it reaches the file with the next write.
void CommonProfile::RepairOldData()
{
    // Both conditions must hold: another type of build for production keeps the stored environment
    // and overlay states, so they can be switched while testing. In a production release, whatever
    // the file says is overruled at each load.
    if (BuildInfo::Type() == BuildType::Release && BuildInfo::Environment() == Environment::Production) {
        Env = Orbisk::Environment::Production;
        for (auto state : {&OverlayFpsState, &OverlayRamState, &OverlayAudioState, &OverlayAdvancedState})
            *state = OverlayModuleState::OFF;
    }
    // A temporary mute belongs to the run that set it. If the file was written meanwhile, the
    // sound would otherwise stay off with nothing left to turn it on again. Other states are the
    // player's choice and stay.
    for (auto state : {&Music, &Sounds})
        if (*state == AudioState::TemporaryMuted)
            *state = AudioState::Enabled;
    // Runs only while the map is absent, as an existing one holds newer progress than the old
    // members. With PassedLevels 12 and RepeatLevel 3, "common" starts at 12 passed levels and
    // "repeat" at 3. The level count goes to "common" alone; "repeat" keeps the default of 0.
    if (!LevelsInfo) {
        auto& modes = LevelsInfo.emplace();
        modes["common"].LevelsCount = LevelsCount;
        modes["common"].PassedLevels = PassedLevels.Value();
        modes["repeat"].PassedLevels = RepeatLevel.Value();
    }
    // A currency whose amount could not be read begins anew.
    std::erase_if(UsedCurrencies, [this](const std::string& name) { return !Wallet.Contains(name); });
    // The default of -1 means that no points were stored yet. With 40 points in the chest the last
    // points become 40, not -1, so the difference between the two starts at zero.
    if (ProgressChestLastPoints == -1)
        ProgressChestLastPoints = ProgressChestPoints.Value();
    // A default date means that none is stored in the new form. The old date is used if there is
    // one; without it the value stays the default, and the same check is simply made again at the
    // next load.
    if (DailyGiftAvailabilityDate == DateTime())
        DailyGiftAvailabilityDate = DailyGiftAvailableDate.Value().value_or(DateTime());
}

} // namespace Corvanne::Core

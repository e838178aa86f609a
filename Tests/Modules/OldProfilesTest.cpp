/*
 * Checks that profiles written by older builds still load. The first two tests work on single
 * sections without a game: one damages each member of the sample files in turn, the other compares
 * the names under which members are saved with a fixed list. The third writes the samples as the
 * files of several older versions, starts the whole game on them and looks for the player's
 * progress. The samples, the list of names and the factory for sections are shared at the top.
 */
#include "Core/Base/Analytics/AnalyticsProfile.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/ProfileFiles.hpp"
#include "Core/Money/Purchases/PurchasesProfile.hpp"
#include "Core/Offers/BattlePass/BattlePassProfile.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProfile.hpp"
#include "Game/Notifications/NotificationsProfile.hpp"
#include "Game/Profiles/GeneralProfile.hpp"
#include "Game/Profiles/PimbrelProfile.hpp"
#include "Game/Profiles/SessionProfile.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Game/Tutorial/TutorialProfile.hpp"
#include "Tests/Modules/GameTest.hpp"

#include <ranges>

namespace Corvanne::Pimbrel {

using Core::ProfileFiles;
using testing::HasSubstr;

namespace {

// What a long life leaves in the profile, with every kind of value in it.
constexpr char OldCommon[] = R"({"FirstOpen":"2025-03-04T05:06:07Z","PauseTime":"2025-06-01T00:00:00Z",
    "ConsentStatus":0,"Gdpr":{"Value":1},"TotalPlayTime":{"Value":7200.5},"Music":{"Value":1},
    "ProgressChestPoints":{"Value":4},"PassedLevels":{"Value":13},"RepeatLevel":{"Value":0},"LevelsCount":63,
    "Wallet":{"coins":{"Value":5000},"cancel_move":{"Value":3}},"NonConsumables":{"no_ads":{"Value":true}},
    "UsedCurrencies":["coins","cancel_move"],"ViewedNews":["spring"],"LTV":{"Value":1.5},
    "SubscriptionExpireDate":{"Value":"2025-03-04T05:06:07Z"}})";
// The last test finds these numbers again: order number 5, stage 2 as the position in the level,
// and 14 as the real level number, one more than the 13 levels passed.
constexpr char OldGeneral[] = R"({"CurrentModeType":{"Value":0},"CurrentOrderNumber":{"Value":5},
    "LevelPassedTotal":{"Value":13},"CurrentStageNumber":{"Common":2,"Repeat":1},"StayOnRepeat":false})";
// Has to load without a word in the log, with a date that names no time zone and pairs written as
// Item1 and Item2.
constexpr char OldDaily[] = R"({"TotalPassedDays":{"Value":7},"MonthsGarde":[1,2],"CurrentMonthPassedDays":[3,4],
    "SelectedDay":"2025-06-01T00:00:00","RewardedDays":[{"Item1":6,"Item2":1}]})";
constexpr char OldPimbrel[] = R"({"DailyChallengeLockedShown":{"Value":true},"DailyChallengeLockedSkipped":true,
    "ReviveShowed":{"Regular":1},"RewardSkinsAvailableLevel":{"Donut02":4}})";
constexpr char OldSession[] = R"({"Moves":{"Regular":{"Value":-1},"DailyChallenge":{"Value":22}},
    "StepsTaken":{"Regular":4},"IsUndoEnabled":{"Value":true},"SessionSkinTypes":{"Regular":[700,408]},
    "InitializeStateHash":{"Regular":1761368050}})";
// A pass with stages and user info nested inside its entry, so damage to the one member
// PassEntries concerns all of it.
constexpr char OldPasses[] = R"({"PassEntries":{"stars":{"Id":"stars","Currency":"stars",
    "Stages":[{"AmountToUnlock":3}],"UserInfo":{"CollectedFreeTierStages":[0]}}},"FreeClaimedPromoCounter":2})";
constexpr char OldTutorials[] = R"({"Tutorials":[{"Type":3,"TutorialMode":1,"Completed":true,"CurrentPart":"x"}]})";
constexpr char OldPurchases[] = R"({"Offered":{"pack":{"Placement":"home"}},"Granted":["1"]})";

// What players' files hold, by section.
constexpr std::pair<std::string_view, std::string_view> SavedNames[] = {
    {"Common", "FirstOpen PauseTime LastPresentationConsentData ConsentStatus MustAnswerAboutData "
               "PresentationConsentCount Gdpr Att NotificationAccessGranted RateUsAccepted TotalPlayTime "
               "DayOneSessionPlayMinutes Music Sounds "
               "LogsWidgetEnabled Vibrations DailyGiftGrade DailyGiftAvailableDate DailyGiftAvailabilityDate "
               "DailyGiftWait DailyGiftDateAhead ProgressChestLastPoints ProgressChestGrade ProgressChestPoints "
               "PassedLevels RepeatLevel RepeatLevelChain LevelsCount LevelsInfo SkipAds RewardedVideoCounter "
               "InterVideoCounter OverlayFpsState OverlayRamState OverlayAudioState OverlayAdvancedState "
               "RewardedProducts Collections Timers NonConsumables Wallet CollectionsCache TimersCache WalletCache "
               "BundleInfo DeleteInfo OtherOffers UsedCurrencies UsedDeepLinks UntoldPresents SubscriptionStatus "
               "SubscriptionProduct SubscriptionExpireDate ViewedLimitedTimeOffer ViewedNews LTV "
               "ConsentGivenEventSent Env PurchasesCounter BoughtNonConsumables ResetPurchasesInProgress "
               "AmazonTestMode MistplayUser Email AdjustSupportNewEvents AdjustUniqueEventsSent "
               "AdjustRepeatableEventsSent"},
    {"GeneralProfile", "CurrentModeType CurrentOrderNumber LevelPassedTotal CurrentStageNumber StayOnRepeat"},
    {"DailyChallengeProfile",
     "TotalPassedDays MonthsGarde LastChestProgress ReceivedMonthChest PrevMonthPassedDays "
     "CurrentMonthPassedDays CurrentDay FirstDailyOpen SelectedDay RewardedDays OtherRewardedDays OtherDay "
     "OtherMonths MonthReceivedChest PassedPrevMonthDays PassedCurrentMonthDays"},
    {"PimbrelProfile", "DailyChallengeLockedShown DailyChallengeLockedSkipped DailyChallengeCurrentDayOpenDate "
                       "DailyChallengeSelectedDay ReviveShowed RewardSkinsAvailableLevel"},
    {"SessionProfile", "RecordedStates Moves StepsTaken IsUndoEnabled SessionSkinTypes InitializeStateHash Levels"},
    {"BattlePass", "PassEntries FreeClaimedPromoLastDate FreeClaimedPromoCounter LatePremiums"},
    {"TutorialProfile", "TutorialInfos Tutorials"},
    {"NotificationsProfile", "NotStartedDailyCount CountedDay"},
    {"Analytics", "CompletedUniqueEvents IsLTVTrackingSupported"},
    {"Purchases", "Offered Granted"},
};

// Builds a section of each listed type and keeps the one whose own Name() fits; the others are
// destroyed at once. An unknown name gives null, which the tests dereference, so each name they
// use has to belong to a type in the list.
template <class... Sections>
std::unique_ptr<Core::ProfileSection> MakeOneOf(std::string_view name)
{
    std::unique_ptr<Core::ProfileSection> found;
    auto offer = [&](auto section) {
        if (section->Name() == name)
            found = std::move(section);
    };
    (offer(std::make_unique<Sections>()), ...);
    return found;
}
// Names are those that the sections give themselves, not those of the classes: "BattlePass" finds
// Core::BattlePassProfile. A new section has to be added here before it can be tested.
constexpr auto Make = MakeOneOf<Core::CommonProfile, GeneralProfile, Core::DailyChallengeProfile, PimbrelProfile,
                                SessionProfile, Core::BattlePassProfile, TutorialProfile, NotificationsProfile,
                                Core::AnalyticsProfile, Core::PurchasesProfile>;

} // namespace

// Every member of every section in turn holds something that it can't hold.
TEST(OldProfiles, OneBrokenValueCostsNothingElseAndIsTold)
{
    Core::TemporaryFolder folder;
    ProfileFiles files(folder.path);
    std::string log;
    // Takes messages of every kind, not only errors, so an undamaged file has to load in complete
    // silence.
    auto listening = Log::Listen([&](LogKind, const std::string& message) { log += message + "\n"; });
    for (auto [name, content] : {std::pair("Common", OldCommon),
                                 {"GeneralProfile", OldGeneral},
                                 {"DailyChallengeProfile", OldDaily},
                                 {"PimbrelProfile", OldPimbrel},
                                 {"SessionProfile", OldSession},
                                 {"BattlePass", OldPasses},
                                 {"TutorialProfile", OldTutorials},
                                 {"Purchases", OldPurchases}}) {
        auto file = std::string(name) + ".json";
        // Writes one file into an empty folder, loads it into a new section and returns what that
        // section would save. The log is cleared just before the load, so its text belongs to this
        // file alone.
        auto load = [&](const Utilities::Json& json) {
            std::filesystem::remove_all(folder.path); // with the copies of what was damaged before
            folder.Write(file, json.dump());
            log.clear();
            auto section = Make(name);
            files.Load(*section);
            return Utilities::Json::parse(ProfileFiles::Text(*section));
        };
        auto whole = Utilities::Json::parse(content);
        // The comparison uses the whole file after a load, not its raw content. Members that the
        // sample lacks then have their defaults on both sides, and values that are saved in
        // another form still match.
        auto expected = load(whole);
        EXPECT_EQ(log, "");
        for (auto& [member, value] : whole.items())
            for (Utilities::Json broken : {Utilities::Json{{"Value", {"?"}}}, Utilities::Json("?")}) {
                // Each member is replaced first by an object whose Value is a list, then by the
                // bare text "?". No sample has a member of plain text at its top level, for which
                // "?" would be a good value.
                auto damaged = whole;
                damaged[member] = broken;
                auto loaded = load(damaged);
                // The message has to name the file and the member, as in "Common.json: LTV".
                EXPECT_THAT(log, HasSubstr(file + ": " + member)) << broken;
                // The damaged member itself is not compared; it may take whatever value the
                // section gives it.
                for (auto& [other, kept] : expected.items())
                    if (other != member)
                        EXPECT_EQ(loaded[other], kept) << other << " after " << name << "." << member;
            }
    }
}

// Whoever writes a member under another name takes away what every player has saved in it. A new one joins the list.
TEST(OldProfiles, WhatIsSavedKeepsItsName)
{
    for (auto [section, names] : SavedNames) {
        // Version is saved with each section, so it is expected here and left out of the lists.
        std::set<std::string> saved, expected{"Version"};
        for (auto& member : Make(section)->Members().Members())
            if (member.saved)
                saved.insert(member.name);
        // Splits at single spaces. The lists are literals joined by the compiler, so each piece
        // but the last must end in a space, or two names would merge into one.
        for (auto name : std::views::split(names, ' '))
            expected.emplace(name.begin(), name.end());
        // The sets must be equal, so a renamed or removed member fails here, and so does a new one
        // that is not listed yet.
        EXPECT_EQ(saved, expected) << section;
    }
}

// Before 1.6.4 the passed levels stood elsewhere, and before 1.6.6 the game was told to expect a new menu.
TEST_F(GameTest, PlayersOfEveryOlderBuildGoOnWhereTheyWere)
{
    // Else the menu would open on the daily challenge, which is new to them.
    data.Write("RemoteConfig.json", R"({"dc_first_open": {"level_number": 10, "enable": false}})");
    // 1.2 lies before both changes named above, 1.6.4 and 1.6.5 between them, and 1.7 after them.
    // With whole and damaged files this makes eight starts.
    for (auto version : {"1.2", "1.6.4", "1.6.5", "1.7"})
        for (bool isDamaged : {false, true}) {
            Quit();
            // Each start sees only the three files written below and nothing from the round
            // before.
            std::filesystem::remove_all(data.path / "profiles");
            // Stamps the version into a sample. In the damaged round it also puts a list into one
            // member that the progress checked below doesn't rest on, so the numbers must be the
            // same in both rounds.
            auto put = [&](const std::string& name, std::string_view content, const std::string& broken) {
                auto json = Utilities::Json::parse(content);
                json["Version"] = version;
                if (isDamaged)
                    json[broken] = Utilities::Json::array({"?"});
                data.Write("profiles/" + name + ".json", json.dump());
            };
            put("Common", OldCommon, "Email");
            put("GeneralProfile", OldGeneral, "StayOnRepeat");
            put("DailyChallengeProfile", OldDaily, "CurrentDay");
            Launch();
            Tap("Play");
            WaitForBoard();
            auto& progress = Get<PimbrelProgressService>();
            EXPECT_EQ(progress.CurrentOrderNumber(), 5) << version;
            EXPECT_EQ(progress.GetSubLevelPosition(), 2) << version;
            EXPECT_EQ(progress.GetRealLevelNumber(), 14) << version;
            EXPECT_EQ(Owned(BaseCurrencyType::CancelMove), 3) << version;
            // Whole files must load without an error and damaged ones must report at least one.
            // The list is then emptied for the next round.
            EXPECT_EQ(errors.empty(), !isDamaged) << testing::PrintToString(errors);
            errors.clear();
        }
}

} // namespace Corvanne::Pimbrel

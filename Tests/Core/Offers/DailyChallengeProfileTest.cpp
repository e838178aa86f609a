/*
 * Checks how the daily challenge profile works out days and reads older data, with no service
 * running. The first test asks for the latest open day under a stepped clock, the second calls the
 * section's load hook directly, and the third loads a file in a western time zone.
 */
#include "Core/Offers/DailyChallenge/DailyChallengeProfile.hpp"
#include "Core/Base/Profile/ProfileFiles.hpp"
#include "Tests/CoreTest.hpp"

namespace Corvanne::Core {

using testing::ElementsAre;
using testing::IsEmpty;
using Utilities::DateTime;

struct DailyChallengeProfileTest : CoreTest {
    DailyChallengeProfile profile;
    void SetToday(int month, int day)
    {
        // Noon UTC falls on the same date in zones up to eleven hours either way, so the device's
        // day is the one asked for.
        Time::UseSteppedClock(std::chrono::sys_days(std::chrono::year(2026) / month / day) + std::chrono::hours(12));
        profile.CurrentDay = DailyChallengeProfile::DeviceDay();
    }
};

TEST_F(DailyChallengeProfileTest, LatestOpenDayIsOffered)
{
    SetToday(5, 5);
    // The 5th is passed, so the search steps back to the 4th. Nothing is passed in April, so its
    // last day comes back.
    profile.CurrentMonthPassedDays.Reset({1, 2, 5});
    EXPECT_EQ(profile.GetLastNotPassedDay(true), DateTime(2026, 5, 4));
    EXPECT_EQ(profile.GetLastNotPassedDay(false), DateTime(2026, 4, 30));
    SetToday(5, 2);
    EXPECT_EQ(profile.GetLastNotPassedDay(true), DateTime(2026, 5, 2)); // all are passed
}

TEST_F(DailyChallengeProfileTest, OldFilesKeepTheirDays)
{
    profile.PassedCurrentMonthDays.Reset({3, 1});
    profile.MonthReceivedChest.Reset({2, 1});
    Disposables disposers;
    static_cast<ProfileSection&>(profile).SectionLoaded(disposers, false);
    EXPECT_THAT(profile.CurrentMonthPassedDays.Items(), ElementsAre(3, 1));
    EXPECT_THAT(profile.PassedCurrentMonthDays.Items(), IsEmpty());
    EXPECT_THAT(profile.ReceivedMonthChest.Items(), ElementsAre(2, 1));
}

// Days used to be saved as the moments at which they began.
TEST_F(DailyChallengeProfileTest, ADayStaysTheSameFurtherWest)
{
    setenv("TZ", "America/New_York", 1);
    tzset();
    // Taken as moments, these would be 18:00 on 31 December and 06:00 on 30 December in New York,
    // each a day early. The date as written has to win.
    data.Write("DailyChallengeProfile.json", R"({"CurrentDay": {"Value": "2026-01-01T00:00:00+01:00"},
        "SelectedDay": "2025-12-31T00:00:00+13:00"})");
    ProfileFiles(data.path).Load(profile);
    EXPECT_EQ(profile.Today(), DateTime(2026, 1, 1));
    EXPECT_EQ(profile.SelectedDay, DateTime(2025, 12, 31));
    EXPECT_THAT(ProfileFiles::Text(profile), testing::HasSubstr(R"("2026-01-01T00:00:00")"));
}

} // namespace Corvanne::Core

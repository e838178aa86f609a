/*
 * Plays the daily gift and the daily challenge through several weeks of evenings in changing time
 * zones, and checks that gifts, days and chests add up. Arrive quits the game, changes the zone
 * and starts it again on the same data folder; PlayEvenings sets the clock to half past seven and
 * takes what is due. nextGift is the test's own record of when a gift is due, held against the
 * game's answer. The zone belongs to the whole process, so GoTo has to come before Evening is
 * worked out there.
 */
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Offers/Bonuses/DailyGiftProcessor.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeEventService.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProcessor.hpp"
#include "Engine/Time.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

using testing::SizeIs;
using Utilities::DateTime, Utilities::TimeSpan;
using Month = Core::DailyChallengeService::Month;

// Somebody who plays every evening at half past seven, wherever they are.
struct JourneyTest : GameTest {
    const TimeSpan giftWait = TimeSpan::FromHours(20);
    DateTime nextGift; // by the true time
    int chests = 0;

    static void GoTo(const char* zone)
    {
        setenv("TZ", zone, 1);
        tzset();
    }
    static DateTime Evening(int month, int day)
    {
        // Read in the zone set last: 1 March gives 18:30 UTC in Berlin, but 00:30 UTC on 2 March
        // in New York.
        return DateTime(2026, month, day, 19, 30, 0, Utilities::DateTimeKind::Local).ToUtc();
    }
    static void SetClock(const DateTime& moment)
    {
        // The difference is negative when the clock goes back, as after the evening 200 days
        // ahead.
        Time::Advance((moment - DateTime(Time::UtcNow())).TotalSeconds());
        Play(0.1);
    }
    // The program is started again there.
    void Arrive(const char* zone, int month, int day)
    {
        Play(0.1); // until all is written
        Quit();
        GoTo(zone);
        Application::Start(
            {.Width = 270, .Height = 585, .Offscreen = true, .SteppedTime = true, .DataFolder = data.path});
        Time::Advance((Evening(month, day) - DateTime(Time::UtcNow())).TotalSeconds());
        Core::BuildInfo::Load(R"({"VERSION": "1.8.0-r", "NUMBER": 1, "BUILD_TYPE": "Release"})");
        Scenes::Load("Boot");
        WaitForBoard();
    }

    bool Take(Core::BonusProcessor& reward, const char* spot)
    {
        if (!reward.IsAvailable())
            return false;
        reward.PreprocessShow();
        reward.ApplyPurchase({.Campaign = Get<Core::QuellonService>().CampaignFor(spot, {}, true)->Campaign});
        return true;
    }
    void TakeGift()
    {
        DateTime now = Time::UtcNow();
        bool isDue = now >= nextGift;
        // Checks both ways: a gift too early fails as much as one withheld. Six hours after Berlin
        // none is due in New York.
        EXPECT_EQ(Take(Get<Core::DailyGiftProcessor>(), "daily_gift"), isDue) << now.ToLocal().ToText();
        if (isDue)
            nextGift = now + giftWait;
    }
    void PlayDay()
    {
        auto& days = Get<Core::DailyChallengeProfile>();
        days.SelectedDay = days.GetLastNotPassedDay(true);
        Get<Core::DailyChallengeEventService>().LevelCompleted();
        while (Take(Get<Core::DailyChallengeProcessor>(), "daily_challenge_chest"))
            ++chests;
    }
    void PlayEvening()
    {
        TakeGift();
        // Catches up on days without an evening of their own, such as 15 March: the first evening,
        // 26 February, plays 26 days.
        while (Get<Core::DailyChallengeService>().IsMonthPlayable(Month::Current))
            PlayDay();
    }
    void PlayEvenings(int month, int from, int to)
    {
        for (int day = from; day <= to; ++day) {
            SetClock(Evening(month, day));
            PlayEvening();
        }
    }
};

// Westwards around the world, by way of the night in which summer time begins and of one in which it ends.
TEST_F(JourneyTest, TakesNoDayNoChestAndNoGiftAndGivesNoneTwice)
{
    Arrive("Europe/Berlin", 2, 26);
    PlayEvenings(2, 26, 28);
    PlayEvenings(3, 1, 1);
    Arrive("America/New_York", 3, 1); // it is still the same evening
    EXPECT_EQ(Get<Core::DailyChallengeProfile>().Today().Day(), 1);
    PlayEvenings(3, 1, 9);

    // One evening the clock stands far ahead.
    SetClock(Evening(3, 10).AddDays(200));
    EXPECT_TRUE(Take(Get<Core::DailyGiftProcessor>(), "daily_gift"));
    PlayDay();
    SetClock(Evening(3, 10));
    EXPECT_FALSE(Get<Core::DailyGiftProcessor>().IsAvailable());
    // The wait for the gift taken far ahead counts from the evening the clock was put right, so
    // none is due until 11 March.
    nextGift = Evening(3, 10) + giftWait;
    PlayEvenings(3, 10, 14);

    Arrive("Asia/Tokyo", 3, 16);
    PlayEvenings(3, 16, 24);
    Arrive("Europe/Berlin", 3, 25);
    PlayEvenings(3, 25, 31);
    Arrive("Pacific/Auckland", 4, 2);
    PlayEvenings(4, 2, 8);

    auto& days = Get<Core::DailyChallengeProfile>();
    EXPECT_THAT(days.PrevMonthPassedDays.Items(), SizeIs(31));
    EXPECT_THAT(days.CurrentMonthPassedDays.Items(), SizeIs(8));
    EXPECT_EQ(days.TotalPassedDays, 28 + 31 + 8 + 1) << "and the one of that evening";
    EXPECT_EQ(chests, 3 + 3 + 1);
}

} // namespace Corvanne::Pimbrel

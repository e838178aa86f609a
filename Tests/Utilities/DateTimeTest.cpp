/*
 * Checks the text forms of dates and time spans, the calendar arithmetic, and what happens at the
 * ends of their ranges. Arithmetic that leaves the range stops at its end, whereas impossible
 * dates are refused: Parse gives no value and the constructor throws.
 */
#include "Utilities/DateTime.hpp"

#include <gtest/gtest.h>

#include <cstdlib>

namespace Corvanne::Utilities {

TEST(DateTime, TextFormsSurviveARoundTripInEveryKind)
{
    // The last text carries the local offset, so the zone has to be fixed and made known with
    // tzset before anything is parsed. The forms without a suffix, with Z and with an offset are
    // the three kinds.
    setenv("TZ", "Asia/Kolkata", 1);
    tzset();
    for (auto text : {"0001-01-01T00:00:00", "9999-12-31T23:59:59.9999999Z", "2024-02-29T12:00:00.05Z",
                      "2026-12-22T18:25:00.1234567+05:30"}) {
        auto read = DateTime::Parse(text);
        ASSERT_TRUE(read) << text;
        EXPECT_EQ(read->ToText(), text);
    }
    // A foreign offset is converted to local time: midnight at +02:00 is 22:00 UTC of the day
    // before, which is 03:30 at +05:30.
    EXPECT_EQ(DateTime::Parse("2026-01-01T00:00:00+02:00")->ToText(), "2026-01-01T03:30:00+05:30");
    EXPECT_EQ(DateTime::Parse("2026-01-01T00:00:00Z")->ToLocal().ToUtc().ToText(), "2026-01-01T00:00:00Z");
    for (auto text : {"", "soon", "2026-02-30T00:00:00", "2026-01-01T24:00:00", "2026-01-01T00:00:00.", "0000-01-01",
                      "2026-01-01T00:00:00Zz", "2026-1-1"})
        EXPECT_FALSE(DateTime::Parse(text)) << text;
}

TEST(DateTime, KnowsTheCalendarAndStaysWithinIt)
{
    DateTime leapDay(2024, 2, 29, 6, 30, 0, DateTimeKind::Utc);
    // Days of the week count from Sunday as 0, so this Thursday is 4. The day of the year counts
    // from 1: 31 + 29 = 60.
    EXPECT_EQ(leapDay.DayOfWeek(), 4);
    EXPECT_EQ(leapDay.DayOfYear(), 60);
    // 2025 has no 29 February, so the day is cut to the last one of the month.
    EXPECT_EQ(leapDay.AddMonths(12).ToText(), "2025-02-28T06:30:00Z");
    EXPECT_EQ((leapDay.AddDays(2) - leapDay.Date()).ToText(), "2.06:30:00");
    EXPECT_TRUE(IsWeekend(leapDay.AddDays(2)));
    EXPECT_FALSE(IsWeekend(leapDay));
    EXPECT_EQ(leapDay.AddDays(1e12).Year(), 9999);
    EXPECT_EQ(leapDay.AddDays(-1e12), DateTime());
    EXPECT_EQ(DateTime(std::chrono::system_clock::time_point()).ToText(), "1970-01-01T00:00:00Z");
    EXPECT_THROW(DateTime(2023, 2, 29), std::out_of_range);
}

TEST(TimeSpan, TextFormsSurviveARoundTrip)
{
    // The two long texts are the ends of a signed 64-bit count of 100 ns ticks; the negative end
    // reaches one tick further.
    for (auto text : {"00:00:00", "-1.02:03:04.5000000", "10675199.02:48:05.4775807", "-10675199.02:48:05.4775808"}) {
        auto read = TimeSpan::Parse(text);
        ASSERT_TRUE(read) << text;
        EXPECT_EQ(read->ToText(), text);
    }
    // A lone number means days, and two parts mean hours and minutes, so "1:30" is 90 minutes.
    EXPECT_EQ(TimeSpan::Parse("3")->TotalDays(), 3);
    EXPECT_EQ(TimeSpan::Parse("1:30")->TotalMinutes(), 90);
    for (auto text : {"", "-", "24:00:00", "1:60", "1:2", "1.", "00:00:00.", "10675199.02:48:05.4775808", "x"})
        EXPECT_FALSE(TimeSpan::Parse(text)) << text;
    EXPECT_EQ(TimeSpan::FromDays(1e300) + TimeSpan::FromSeconds(1), TimeSpan::FromDays(1e300));
}

} // namespace Corvanne::Utilities

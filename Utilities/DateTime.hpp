#pragma once

#include "Utilities/TimeSpan.hpp"

#include <chrono>

namespace Corvanne::Utilities {

// What a date-time's clock reading refers to.
enum class DateTimeKind { Unspecified, Utc, Local };

// A moment in steps of 100 nanoseconds since the first day of year 1. The default one has zero ticks and stands for
// "never". Comparing looks at the ticks alone. Results outside the years 1 to 9999 end at the first or last moment.
class DateTime {
public:
    constexpr DateTime() = default;
    explicit DateTime(std::int64_t ticks, DateTimeKind kind = DateTimeKind::Unspecified);
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
             DateTimeKind kind = DateTimeKind::Unspecified);
    // The engine's clock: DateTime now = Time::UtcNow();
    DateTime(std::chrono::system_clock::time_point utc);

    constexpr std::int64_t Ticks() const { return _ticks; }
    constexpr DateTimeKind Kind() const { return _kind; }
    int Year() const { return static_cast<int>(Calendar().year()); }
    int Month() const { return static_cast<int>(static_cast<unsigned>(Calendar().month())); }
    int Day() const { return static_cast<int>(static_cast<unsigned>(Calendar().day())); }
    int Hour() const { return TimeOfDay().Hours(); }
    int Minute() const { return TimeOfDay().Minutes(); }
    int Second() const { return TimeOfDay().Seconds(); }
    int DayOfWeek() const; // Sunday is 0
    int DayOfYear() const; // the first of January is 1
    // Midnight of the same day.
    DateTime Date() const { return *this - TimeOfDay(); }
    TimeSpan TimeOfDay() const;

    DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
    DateTime AddMinutes(double minutes) const { return *this + TimeSpan::FromMinutes(minutes); }
    DateTime AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
    DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
    // The same day of another month, or that month's last day.
    DateTime AddMonths(int months) const;
    DateTime operator+(TimeSpan span) const;
    DateTime operator-(TimeSpan span) const { return *this + -span; }
    TimeSpan operator-(const DateTime& other) const { return TimeSpan(_ticks - other._ticks); }
    DateTime& operator+=(TimeSpan span) { return *this = *this + span; }

    // The same moment by another clock. An unspecified reading counts as one of the other clock.
    DateTime ToLocal() const;
    DateTime ToUtc() const;

    std::strong_ordering operator<=>(const DateTime& other) const { return _ticks <=> other._ticks; }
    bool operator==(const DateTime& other) const { return _ticks == other._ticks; }

    // ISO 8601: "2026-01-02T03:04:05.5Z", with an offset instead of the Z for local time and nothing for unspecified.
    std::string ToText() const;
    static std::optional<DateTime> Parse(std::string_view text);
    // Ticks and kind in one number. A local reading comes back as the same moment by the clock of wherever it is read.
    // Throws std::invalid_argument for a number that doesn't stand for a moment.
    std::int64_t ToBinary() const;
    static DateTime FromBinary(std::int64_t binary);
    static int DaysInMonth(int year, int month);

private:
    std::chrono::year_month_day Calendar() const;

    std::int64_t _ticks = 0;
    DateTimeKind _kind = DateTimeKind::Unspecified;
};

// Saturday or Sunday.
bool IsWeekend(const DateTime& value);

template <>
struct JsonValue<DateTime> {
    static void Read(const Json& json, DateTime& value, JsonReader& reader);
    static Json Write(const DateTime& value, JsonWriter& writer);
};

} // namespace Corvanne::Utilities

#pragma once

#include "Utilities/DateTime.hpp"

namespace Corvanne::Utilities {

constexpr int OldestYear = 2026; // of the game; a clock that shows an earlier one was never set

// A day as it stands in the calendar, without a clock: the second of May stays that in every time zone. What is saved
// as a day has this type; a moment at midnight would be another day further west.
class CalendarDay : public DateTime {
public:
    constexpr CalendarDay() = default;
    CalendarDay(int year, int month, int day) : DateTime(year, month, day) {}
    CalendarDay(const DateTime& reading) : DateTime(reading.Date().Ticks()) {}

    CalendarDay AddDays(int days) const { return DateTime::AddDays(days); }
    CalendarDay AddMonths(int months) const { return DateTime::AddMonths(months); }
};

template <>
struct JsonValue<CalendarDay> {
    // Older files hold the moment at which the day began somewhere. The day is the one that stands there.
    static void Read(const Json& json, CalendarDay& value, JsonReader& reader)
    {
        DateTime moment = value;
        JsonValue<DateTime>::Read(json, moment, reader);
        if (json.is_string())
            value = *DateTime::Parse(json.get_ref<const std::string&>().substr(0, sizeof "2026-05-02" - 1));
    }
    static Json Write(const CalendarDay& value, JsonWriter& writer)
    {
        return JsonValue<DateTime>::Write(value, writer);
    }
};

} // namespace Corvanne::Utilities

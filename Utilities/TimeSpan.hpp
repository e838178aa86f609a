#pragma once

#include "Utilities/Json.hpp"

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Corvanne::Utilities {

// A length of time in steps of 100 nanoseconds. Results that would not fit end at the longest span there is.
class TimeSpan {
public:
    static constexpr std::int64_t TicksPerSecond = 10'000'000;
    static constexpr std::int64_t TicksPerMillisecond = TicksPerSecond / 1000;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(std::int64_t ticks) : _ticks(ticks) {}
    static TimeSpan FromSeconds(double seconds);
    static TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
    static TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
    static TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }

    constexpr std::int64_t Ticks() const { return _ticks; }
    // Parts, as a clock shows them; all are negative for a negative span.
    int Days() const { return static_cast<int>(_ticks / TicksPerSecond / 86400); }
    int Hours() const { return static_cast<int>(_ticks / TicksPerSecond / 3600 % 24); }
    int Minutes() const { return static_cast<int>(_ticks / TicksPerSecond / 60 % 60); }
    int Seconds() const { return static_cast<int>(_ticks / TicksPerSecond % 60); }
    double TotalSeconds() const { return static_cast<double>(_ticks) / TicksPerSecond; }
    double TotalMinutes() const { return TotalSeconds() / 60; }
    double TotalHours() const { return TotalSeconds() / 3600; }
    double TotalDays() const { return TotalSeconds() / 86400; }

    TimeSpan operator-() const { return TimeSpan() - *this; }
    friend TimeSpan operator+(TimeSpan a, TimeSpan b);
    friend TimeSpan operator-(TimeSpan a, TimeSpan b);
    TimeSpan& operator+=(TimeSpan other) { return *this = *this + other; }
    TimeSpan& operator-=(TimeSpan other) { return *this = *this - other; }
    auto operator<=>(const TimeSpan&) const = default;

    // "-1.02:03:04.5000000": sign, days and fraction only where there are any.
    std::string ToText() const;
    static std::optional<TimeSpan> Parse(std::string_view text);

private:
    std::int64_t _ticks = 0;
};

template <>
struct JsonValue<TimeSpan> {
    static void Read(const Json& json, TimeSpan& value, JsonReader& reader);
    static Json Write(const TimeSpan& value, JsonWriter& writer);
};

} // namespace Corvanne::Utilities

/*
 * Does saturating arithmetic on 64-bit tick counts and turns them into text and back. JSON uses
 * the same text form, so Read and Write rest on Parse and ToText.
 */
#include "Utilities/TimeSpan.hpp"

#include "Utilities/TextScanner.hpp"

#include <cmath>
#include <fmt/format.h>
#include <limits>

namespace Corvanne::Utilities {

namespace {

constexpr auto Longest = std::numeric_limits<std::int64_t>::max();
constexpr auto Shortest = std::numeric_limits<std::int64_t>::min();

} // namespace

TimeSpan TimeSpan::FromSeconds(double seconds)
{
    auto ticks = std::nearbyint(seconds * TicksPerSecond);
    // NaN has no place in the range and becomes the zero span.
    if (std::isnan(ticks))
        return TimeSpan();
    // Longest itself is no double, so the test is against 2^63, one above it. Casting a number
    // outside the range would be undefined.
    return TimeSpan(ticks >= 0x1p63 ? Longest : ticks < -0x1p63 ? Shortest : static_cast<std::int64_t>(ticks));
}

TimeSpan operator+(TimeSpan a, TimeSpan b)
{
    std::int64_t sum;
    bool fits = !__builtin_add_overflow(a._ticks, b._ticks, &sum);
    // A sum overflows only if both signs agree, so the sign of b tells which end was passed.
    return TimeSpan(fits ? sum : b._ticks > 0 ? Longest : Shortest);
}

TimeSpan operator-(TimeSpan a, TimeSpan b)
{
    std::int64_t difference;
    bool fits = !__builtin_sub_overflow(a._ticks, b._ticks, &difference);
    // Taking away a negative span overflows upwards. Negating Shortest therefore gives Longest.
    return TimeSpan(fits ? difference : b._ticks < 0 ? Longest : Shortest);
}

std::string TimeSpan::ToText() const
{
    // Shortest has no positive counterpart in 64 signed bits, so the sign is dropped in unsigned
    // arithmetic.
    auto ticks = _ticks < 0 ? -static_cast<std::uint64_t>(_ticks) : static_cast<std::uint64_t>(_ticks);
    auto seconds = ticks / TicksPerSecond;
    std::string text = _ticks < 0 ? "-" : "";
    // 93784 seconds give "1.02:03:04".
    if (auto days = seconds / 86400)
        text += fmt::format("{}.", days);
    text += fmt::format("{:02}:{:02}:{:02}", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
    if (auto fraction = ticks % TicksPerSecond)
        text += fmt::format(".{:07}", fraction);
    return text;
}

// A missing or malformed part is given a value just out of its range, such as 24 hours or 60
// minutes, so that the one check near the end refuses it.
std::optional<TimeSpan> TimeSpan::Parse(std::string_view text)
{
    TextScanner scanner(text);
    bool negative = scanner.Take('-');
    auto first = scanner.Digits(1, 8);
    if (!first)
        return std::nullopt;
    std::int64_t days = 0, hours = 0, minutes = 0, seconds = 0, fraction = 0;
    // A number alone means days: "5" is five days.
    if (scanner.AtEnd())
        days = *first;
    else if (scanner.Take('.'))
        days = *first, hours = scanner.Digits(1, 2).value_or(24);
    else
        hours = *first;
    if (!scanner.AtEnd()) {
        minutes = scanner.Take(':') ? scanner.Digits(2, 2).value_or(60) : 60;
        if (scanner.Take(':'))
            seconds = scanner.Digits(2, 2).value_or(60);
        if (scanner.Take('.'))
            fraction = scanner.Fraction().value_or(TicksPerSecond);
    }
    if (!scanner.AtEnd() || hours > 23 || minutes > 59 || seconds > 59 || fraction >= TicksPerSecond)
        return std::nullopt;
    // Eight digits of days can exceed 64 bits once counted in ticks, hence the wider type.
    auto ticks = static_cast<__int128>(((days * 24 + hours) * 60 + minutes) * 60 + seconds) * TicksPerSecond + fraction;
    // The sign is applied before the range check, because Shortest reaches one tick further than
    // Longest.
    if (negative)
        ticks = -ticks;
    if (ticks > Longest || ticks < Shortest)
        return std::nullopt;
    return TimeSpan(static_cast<std::int64_t>(ticks));
}

void JsonValue<TimeSpan>::Read(const Json& json, TimeSpan& value, JsonReader& reader)
{
    if (json.is_null() && reader.rules.skipNulls)
        return;
    auto read = json.is_string() ? TimeSpan::Parse(json.get_ref<const std::string&>()) : std::nullopt;
    if (!read)
        reader.FailExpected("a time span such as \"1.02:03:04\"", json);
    value = *read;
}

Json JsonValue<TimeSpan>::Write(const TimeSpan& value, JsonWriter&) { return value.ToText(); }

} // namespace Corvanne::Utilities

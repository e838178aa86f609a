/*
 * Turns durations and moments into plain JSON numbers of a chosen unit and back. Both converters
 * hand their unit and fraction setting to the two static functions, which do the arithmetic. A
 * moment first becomes its distance from the start of 1970, so it follows the same path as a
 * duration. Null stands for a missing value in both directions.
 */
#include "CampaignSdk/Utils/UnitTimeConverters.hpp"

#include "CampaignSdk/Utils/UnixTimestamp.hpp"
#include "Utilities/BoxedValue.hpp"

#include <cmath>
#include <fmt/format.h>

namespace Corvanne::Orbisk {

using namespace Utilities;

namespace {

// Ticks has no case and ends in the throw, so both callers deal with that unit before they ask.
double MillisecondsOf(TimeUnit unit)
{
    switch (unit) {
    case TimeUnit::Millisecond:
        return 1;
    case TimeUnit::Second:
        return 1000;
    case TimeUnit::Minute:
        return 60'000;
    case TimeUnit::Hour:
        return 3'600'000;
    case TimeUnit::Day:
        return 86'400'000;
    default:
        throw JsonError(fmt::format("Unexpected TimeUnit {}.", static_cast<int>(unit)));
    }
}

} // namespace

Json UnitTimeConverterUtilities::WriteValue(TimeSpan duration, TimeUnit unit, bool fractions)
{
    if (unit == TimeUnit::Ticks)
        return duration.Ticks();
    auto total = static_cast<double>(duration.Ticks()) / TimeSpan::TicksPerMillisecond / MillisecondsOf(unit);
    // 90 seconds in minutes make 1.5; without fractions the cast cuts toward zero and 1 is sent,
    // or -1 for -90 seconds.
    return fractions ? Json(total) : Json(static_cast<std::int64_t>(total));
}

std::optional<TimeSpan> UnitTimeConverterUtilities::ReadTimeSpan(const Json& json, TimeUnit unit, bool fractions)
{
    if (json.is_null())
        return std::nullopt;
    if (unit == TimeUnit::Ticks) {
        // Ticks can't be split, so 1.5 is refused here even with fractions on, and so is text.
        if (!json.is_number_integer())
            throw JsonError(fmt::format("Cannot convert {} value to long (Ticks).", JsonText(json)));
        return TimeSpan(json.get<std::int64_t>());
    }
    BoxedValue boxed;
    JsonReader("A time").Read(json, boxed);
    auto number = json.is_number() || json.is_string() ? boxed.ToDouble() : std::nullopt;
    if (!number)
        throw JsonError(fmt::format("Invalid date value. {}={}", json.type_name(), JsonText(json)));
    // With fractions 1.5 seconds give 1500 milliseconds; without them the number is cut to 1 first
    // and gives 1000.
    auto milliseconds = std::round((fractions ? *number : std::trunc(*number)) * MillisecondsOf(unit));
    // The negated test also catches NaN. It must come before the cast, as it keeps the product
    // with TicksPerMillisecond within 64 bits.
    if (!(std::abs(milliseconds) < 0x1p63 / TimeSpan::TicksPerMillisecond))
        throw JsonError(fmt::format("The time {} is too long", JsonText(json)));
    return TimeSpan(static_cast<std::int64_t>(milliseconds) * TimeSpan::TicksPerMillisecond);
}

Json UnitTimeSpanConverter::Write(std::optional<TimeSpan> duration) const
{
    return duration ? UnitTimeConverterUtilities::WriteValue(*duration, TimeUnit, SupportFloatingNumbers) : Json();
}

std::optional<TimeSpan> UnitTimeSpanConverter::Read(const Json& json) const
{
    return UnitTimeConverterUtilities::ReadTimeSpan(json, TimeUnit, SupportFloatingNumbers);
}

Json UnitDateTimeConverter::Write(std::optional<DateTime> moment) const
{
    if (!moment)
        return nullptr;
    return UnitTimeConverterUtilities::WriteValue(*moment - UnixTimestamp::ToDateTime(0), TimeUnit,
                                                  SupportFloatingNumbers);
}

std::optional<DateTime> UnitDateTimeConverter::Read(const Json& json) const
{
    auto distance = UnitTimeConverterUtilities::ReadTimeSpan(json, TimeUnit, SupportFloatingNumbers);
    return distance ? std::optional(UnixTimestamp::ToDateTime(0) + *distance) : std::nullopt;
}

} // namespace Corvanne::Orbisk

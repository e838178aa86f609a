/*
 * Counts time in ticks of 100 nanoseconds from the start of year 1 and turns that count into
 * calendar parts, local or UTC readings, ISO 8601 text and a single number, and back. Calendar
 * parts are worked out from the ticks on each call. The ticks are those of the reading's own
 * clock, so a change between local and UTC shifts them by the system's offset at that moment. Text
 * with an offset and the binary form of a local reading both go through UTC, and so come back by
 * the clock of the machine that reads them.
 */
#include "Utilities/DateTime.hpp"

#include "Utilities/TextScanner.hpp"

#include <ctime>
#include <fmt/format.h>

namespace Corvanne::Utilities {

namespace {

using std::chrono::days;
using std::chrono::sys_days;
using std::chrono::year_month_day;

using Tick = std::chrono::duration<std::int64_t, std::ratio<1, TimeSpan::TicksPerSecond>>;

constexpr auto FirstDay = sys_days(std::chrono::year(1) / 1 / 1);
constexpr auto TicksPerDay = 86400 * TimeSpan::TicksPerSecond;
constexpr auto EpochTicks = -FirstDay.time_since_epoch().count() * TicksPerDay; // 1970
constexpr auto LastTicks = (sys_days(std::chrono::year(10000) / 1 / 1) - FirstDay).count() * TicksPerDay - 1;

// Checks nothing itself, so callers have to ask ok() before they use the date: the 30th of
// February can be built.
year_month_day Civil(int year, int month, int day)
{
    return {std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
            std::chrono::day(static_cast<unsigned>(day))};
}

// How far the local clock is ahead of UTC at a moment, in whole minutes as time zones go.
TimeSpan LocalOffset(std::int64_t utcTicks)
{
    auto moment = static_cast<std::time_t>((utcTicks - EpochTicks) / TimeSpan::TicksPerSecond);
    std::tm local{};
    localtime_r(&moment, &local);
    // Seconds are dropped because ToText writes offsets as hours and minutes; an old local mean
    // time of 1172 seconds counts as 1140.
    return TimeSpan(local.tm_gmtoff / 60 * 60 * TimeSpan::TicksPerSecond);
}

// The same for a reading of the local clock.
TimeSpan OffsetOfLocal(std::int64_t localTicks)
{
    // The offset depends on the UTC moment, which isn't known yet. So the reading is first taken
    // for UTC, and the offset found there leads close enough to ask again. Where clocks go from +1
    // to +2 at 01:00 UTC, a reading of 01:30 that day first gives +2, then at 23:30 UTC the right
    // +1.
    auto guess = LocalOffset(localTicks);
    return LocalOffset(localTicks - guess.Ticks());
}

} // namespace

// Sums end up here and are held within the limits. FromBinary has to check the range beforehand,
// since a bad number would go unnoticed here.
DateTime::DateTime(std::int64_t ticks, DateTimeKind kind)
    : _ticks(std::clamp<std::int64_t>(ticks, 0, LastTicks)), _kind(kind)
{
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, DateTimeKind kind) : _kind(kind)
{
    auto date = Civil(year, month, day);
    if (year < 1 || year > 9999 || !date.ok() || hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 ||
        second > 59)
        throw std::out_of_range(
            fmt::format("There is no moment {}-{}-{} {}:{}:{}", year, month, day, hour, minute, second));
    _ticks = (sys_days(date) - FirstDay).count() * TicksPerDay +
             (hour * 3600 + minute * 60 + second) * TimeSpan::TicksPerSecond;
}

// Rounding down keeps moments before 1970 from slipping forward to the next tick.
DateTime::DateTime(std::chrono::system_clock::time_point utc)
    : _ticks(EpochTicks + std::chrono::floor<Tick>(utc.time_since_epoch()).count()), _kind(DateTimeKind::Utc)
{
}

year_month_day DateTime::Calendar() const { return FirstDay + days(_ticks / TicksPerDay); }

TimeSpan DateTime::TimeOfDay() const { return TimeSpan(_ticks % TicksPerDay); }

int DateTime::DayOfWeek() const { return static_cast<int>(std::chrono::weekday(sys_days(Calendar())).c_encoding()); }

int DateTime::DayOfYear() const
{
    return static_cast<int>((sys_days(Calendar()) - sys_days(Calendar().year() / 1 / 1)).count()) + 1;
}

int DateTime::DaysInMonth(int year, int month)
{
    auto last = std::chrono::year(year) / std::chrono::month(static_cast<unsigned>(month)) / std::chrono::last;
    return static_cast<int>(static_cast<unsigned>(last.day()));
}

DateTime DateTime::AddMonths(int months) const
{
    // Months are counted from year 0, so the limits are January of year 1 and December 9999, and
    // the constructor below can't throw. The 31st of January 2026 plus one month is 24313, which
    // is year 2026, month 2, and the day becomes 28.
    auto month = std::clamp<std::int64_t>(Year() * 12LL + Month() - 1 + months, 12, 9999 * 12 + 11);
    auto year = static_cast<int>(month / 12);
    auto inYear = static_cast<int>(month % 12) + 1;
    DateTime date(year, inYear, std::min(Day(), DaysInMonth(year, inYear)), 0, 0, 0, _kind);
    return date + TimeOfDay();
}

// Moves the reading and keeps the kind: a local 23:00 plus ten hours reads 09:00 even if the
// clocks change that night.
DateTime DateTime::operator+(TimeSpan span) const { return DateTime((TimeSpan(_ticks) + span).Ticks(), _kind); }

DateTime DateTime::ToLocal() const
{
    if (_kind == DateTimeKind::Local)
        return *this;
    return DateTime(_ticks + LocalOffset(_ticks).Ticks(), DateTimeKind::Local);
}

DateTime DateTime::ToUtc() const
{
    if (_kind == DateTimeKind::Utc)
        return *this;
    return DateTime(_ticks - OffsetOfLocal(_ticks).Ticks(), DateTimeKind::Utc);
}

std::string DateTime::ToText() const
{
    auto text = fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}", Year(), Month(), Day(), Hour(), Minute(), Second());
    if (auto fraction = _ticks % TimeSpan::TicksPerSecond) {
        text += fmt::format(".{:07}", fraction);
        // The fraction isn't zero here, so trimming stops at a digit before it reaches the point:
        // ".5000000" becomes ".5".
        text.erase(text.find_last_not_of('0') + 1);
    }
    if (_kind == DateTimeKind::Utc)
        text += 'Z';
    if (_kind == DateTimeKind::Local) {
        auto offset = OffsetOfLocal(_ticks);
        // The sign comes from the whole offset, as an hour part of 0 couldn't carry it.
        text += fmt::format("{}{:02}:{:02}", offset < TimeSpan() ? '-' : '+', std::abs(offset.Hours()),
                            std::abs(offset.Minutes()));
    }
    return text;
}

std::optional<DateTime> DateTime::Parse(std::string_view text)
{
    TextScanner scanner(text);
    // A missing separator or digit gives -1, which the range check below turns down together with
    // all other bad parts.
    auto number = [&](int digits, char before) {
        return before && !scanner.Take(before) ? -1 : static_cast<int>(scanner.Digits(digits, digits).value_or(-1));
    };
    int year = number(4, 0), month = number(2, '-'), day = number(2, '-');
    int hour = 0, minute = 0, second = 0;
    std::int64_t fraction = 0;
    // A day alone is valid and means midnight; after a T, hours, minutes and seconds are all
    // required.
    if (scanner.Take('T')) {
        hour = number(2, 0), minute = number(2, ':'), second = number(2, ':');
        if (scanner.Take('.'))
            fraction = scanner.Fraction().value_or(-1);
    }
    // Has to come before the constructor, which would throw where this answers with none.
    if (year < 1 || month < 1 || day < 1 || !Civil(year, month, day).ok() || hour < 0 || hour > 23 || minute < 0 ||
        minute > 59 || second < 0 || second > 59 || fraction < 0)
        return std::nullopt;
    auto ticks = DateTime(year, month, day, hour, minute, second)._ticks + fraction;
    if (scanner.AtEnd())
        return DateTime(ticks);
    if (scanner.Take('Z'))
        return scanner.AtEnd() ? std::optional(DateTime(ticks, DateTimeKind::Utc)) : std::nullopt;
    bool behind = scanner.Take('-');
    if (!behind && !scanner.Take('+'))
        return std::nullopt;
    int hours = number(2, 0), minutes = number(2, ':');
    if (!scanner.AtEnd() || hours < 0 || hours > 14 || minutes < 0 || minutes > 59)
        return std::nullopt;
    auto offset = (hours * 60 + minutes) * 60 * TimeSpan::TicksPerSecond;
    // A clock that is ahead shows more than UTC, so its offset is taken off: 12:00+02:00 is 10:00
    // UTC.
    return DateTime(ticks + (behind ? offset : -offset), DateTimeKind::Utc).ToLocal();
}

// The last moment has about 3.2e18 ticks and this bit is about 4.6e18, so kind and ticks never
// overlap.
constexpr auto KindBit = std::int64_t{1} << 62; // UTC; the sign bit stands for local

std::int64_t DateTime::ToBinary() const
{
    if (_kind != DateTimeKind::Local)
        return _kind == DateTimeKind::Utc ? _ticks | KindBit : _ticks;
    auto utc = _ticks - OffsetOfLocal(_ticks).Ticks(); // may lie before year 1
    // A negative count would spill into the kind bits. Adding the bit's value puts it just below
    // 2^62, far above any real count, where FromBinary recognizes it.
    return (utc < 0 ? utc + KindBit : utc) | std::numeric_limits<std::int64_t>::min();
}

DateTime DateTime::FromBinary(std::int64_t binary)
{
    auto ticks = binary & (KindBit - 1);
    auto kind = binary < 0 ? DateTimeKind::Local : binary & KindBit ? DateTimeKind::Utc : DateTimeKind::Unspecified;
    if (kind == DateTimeKind::Local) {
        if (ticks > KindBit - TicksPerDay)
            ticks -= KindBit;
        ticks += LocalOffset(std::clamp<std::int64_t>(ticks, 0, LastTicks)).Ticks();
        // At the very start of year 1, a clock further west can read a time before it. One hour
        // before year 1 in UTC, read five hours behind, is -6 hours and becomes 18:00 of the first
        // day instead of being refused.
        if (ticks < 0)
            ticks += TicksPerDay;
    }
    if (ticks < 0 || ticks > LastTicks)
        throw std::invalid_argument(fmt::format("{} is not a moment", binary));
    return DateTime(ticks, kind);
}

bool IsWeekend(const DateTime& value) { return value.DayOfWeek() == 0 || value.DayOfWeek() == 6; }

void JsonValue<DateTime>::Read(const Json& json, DateTime& value, JsonReader& reader)
{
    if (json.is_null() && reader.rules.skipNulls)
        return;
    auto read = json.is_string() ? DateTime::Parse(json.get_ref<const std::string&>()) : std::nullopt;
    // CalendarDay relies on this check: it calls this first and then parses the first ten
    // characters without testing the result.
    if (!read)
        reader.FailExpected("a date such as \"2026-01-02T03:04:05Z\"", json);
    value = *read;
}

Json JsonValue<DateTime>::Write(const DateTime& value, JsonWriter&) { return value.ToText(); }

} // namespace Corvanne::Utilities

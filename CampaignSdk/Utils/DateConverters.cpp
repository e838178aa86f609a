/*
 * Converts days of the week and formatted dates to and from JSON strings. Both Read methods throw
 * JsonError for what doesn't fit, null included. The ReadNullable methods run them inside
 * ReadOrNone, which turns null and those errors into none.
 */
#include "CampaignSdk/Utils/DateConverters.hpp"

#include "CampaignSdk/Utils/NullableConverters.hpp"
#include "Utilities/ListExtensions.hpp"

#include <ctime>

namespace Corvanne::Orbisk {

using namespace Utilities;

namespace {

// The position is the day's number, so the order must stay: "thur" is 4.
constexpr std::array<std::string_view, 7> Days{"sun", "mon", "tue", "wed", "thur", "fri", "sat"};

} // namespace

Json DayOfWeekConverter::Write(std::optional<int> day)
{
    if (!day)
        return nullptr;
    if (*day < 0 || *day > 6)
        throw JsonError("Invalid day of week value.");
    return Days[static_cast<std::size_t>(*day)];
}

int DayOfWeekConverter::Read(const Json& json)
{
    // What isn't a string becomes an empty text, which matches no day and so ends in the same
    // error.
    auto name = json.is_string() ? json.get<std::string>() : std::string();
    // The unsigned char matters: tolower is undefined for most negative values, which a plain char
    // may hold.
    std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::tolower(c); });
    auto day = IndexOf(Days, name);
    if (day < 0)
        throw JsonError("Invalid day of week value.");
    return day;
}

std::optional<int> DayOfWeekConverter::ReadNullable(const Json& json)
{
    return ReadOrNone(json, [&] { return Read(json); });
}

Json DateFormatConverter::Write(const DateTime& date) const
{
    // tm counts years from 1900, and months and days of the year from 0: 5 March 2024 becomes 124,
    // 2 and 64.
    std::tm parts{};
    parts.tm_year = date.Year() - 1900;
    parts.tm_mon = date.Month() - 1;
    parts.tm_mday = date.Day();
    parts.tm_hour = date.Hour();
    parts.tm_min = date.Minute();
    parts.tm_sec = date.Second();
    parts.tm_wday = date.DayOfWeek();
    parts.tm_yday = date.DayOfYear() - 1;
    char text[256];
    // strftime returns the length, or 0 if the result doesn't fit into the buffer; the text is
    // then empty.
    return std::string(text, std::strftime(text, sizeof text, _format.c_str(), &parts));
}

DateTime DateFormatConverter::Read(const Json& json) const
{
    std::tm parts{};
    // Parts that the format doesn't name keep their starting values, and a day of 0 would be no
    // date: "%H:%M" gives 1 January 1900.
    parts.tm_mday = 1;
    auto text = json.is_string() ? json.get<std::string>() : std::string();
    auto end = text.empty() ? nullptr : strptime(text.c_str(), _format.c_str(), &parts);
    // strptime returns where it stopped, so a rest is refused too: "01.02.2024x" fails for
    // "%d.%m.%Y".
    if (!end || *end)
        throw JsonError("The date " + JsonText(json) + " does not have the form " + _format);
    return DateTime(parts.tm_year + 1900, parts.tm_mon + 1, parts.tm_mday, parts.tm_hour, parts.tm_min, parts.tm_sec);
}

std::optional<DateTime> DateFormatConverter::ReadNullable(const Json& json) const
{
    return ReadOrNone(json, [&] { return Read(json); });
}

} // namespace Corvanne::Orbisk

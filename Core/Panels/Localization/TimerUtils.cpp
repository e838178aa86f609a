/*
 * Puts times and periods together from their numbers and the unit words that the caller passes in.
 * It keeps no state, and the words come already translated.
 */
#include "Core/Panels/Localization/TimerUtils.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

std::string TimerUtils::ToShortFormat(Utilities::TimeSpan time)
{
    // Larger units go in front: 1 hour, 2 minutes and 3 seconds are first "02:03", then
    // "01:02:03".
    auto text = fmt::format("{:02}:{:02}", time.Minutes(), time.Seconds());
    if (time.Hours() >= 1)
        text = fmt::format("{:02}:{}", time.Hours(), text);
    return time.Days() >= 1 ? fmt::format("{}:{}", time.Days(), text) : text;
}

std::string TimerUtils::ToTimerFormat(Utilities::TimeSpan time, TimeFormatType type, std::string_view second,
                                      std::string_view minute, std::string_view hour, std::string_view day)
{
    if (type == TimeFormatType::Short)
        return ToShortFormat(time);
    auto days = fmt::format("{}{} ", time.Days(), day), hours = fmt::format("{}{} ", time.Hours(), hour);
    auto minutes = fmt::format("{}{} ", time.Minutes(), minute), seconds = fmt::format("{}{} ", time.Seconds(), second);
    // Zeros stay in this form: 7 seconds give "0m 7s ", and two days sharp "2d 0h ".
    if (type == TimeFormatType::Long)
        return time.Days() >= 1 ? days + hours : time.Hours() < 1 ? minutes + seconds : hours + minutes;
    // Only units above zero appear here: one hour sharp is "1h ", and a time of zero gives an
    // empty text.
    return (time.Days() > 0 ? days : "") + (time.Hours() > 0 ? hours : "") + (time.Minutes() > 0 ? minutes : "") +
           (time.Seconds() > 0 ? seconds : "");
}

std::string TimerUtils::ToShortPeriodFormat(const SubscriptionPeriodModel& period, std::string_view day,
                                            std::string_view week, std::string_view month, std::string_view year)
{
    // The empty text tells the caller that the period is none of these. StringTableLocalizer then
    // uses the long form.
    return std::string(period.IsYearly()    ? year
                       : period.IsMonthly() ? month
                       : period.IsWeekly()  ? week
                       : period.IsDaily()   ? day
                                            : "");
}

std::string TimerUtils::ToLongPeriodFormat(const SubscriptionPeriodModel& period, std::string_view day,
                                           std::string_view week, std::string_view month, std::string_view year)
{
    std::string text;
    auto add = [&](int count, std::string_view unit, const char* after) {
        // Nothing separates the number from its word, so a space between them has to be part of
        // the word. Counts of zero are left out.
        if (count > 0)
            text += fmt::format("{}{}{}", count, unit, after);
    };
    // From the largest unit down: 1 year and 2 months with the words " year" and " months" give "1
    // year 2 months ". Only days have no space after them.
    add(period.Years, year, " ");
    add(period.Months, month, " ");
    add(period.Weeks, week, " ");
    add(period.Days, day, "");
    return text;
}

} // namespace Corvanne::Core

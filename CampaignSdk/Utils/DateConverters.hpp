// Days and dates in the forms of back ends that don't use ISO 8601.
#pragma once

#include "Utilities/DateTime.hpp"

#include <optional>
#include <string>

namespace Corvanne::Orbisk {

// "sun", "mon", "tue", "wed", "thur", "fri", "sat", in any letter case. Sunday is 0, as in DateTime::DayOfWeek.
class DayOfWeekConverter {
public:
    // Null for none; throws Utilities::JsonError for what isn't a day.
    static Utilities::Json Write(std::optional<int> day);
    static int Read(const Utilities::Json& json);
    // None for null and, with a word in the log, for what isn't a day.
    static std::optional<int> ReadNullable(const Utilities::Json& json);
};

// Dates in a format of strftime, such as "%d.%m.%Y".
class DateFormatConverter {
public:
    explicit DateFormatConverter(std::string format) : _format(std::move(format)) {}

    Utilities::Json Write(const Utilities::DateTime& date) const;
    Utilities::DateTime Read(const Utilities::Json& json) const;
    std::optional<Utilities::DateTime> ReadNullable(const Utilities::Json& json) const;

private:
    std::string _format;
};

} // namespace Corvanne::Orbisk

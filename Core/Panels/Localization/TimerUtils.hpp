#pragma once

#include "Core/Base/Config/SubscriptionPeriodModel.hpp"
#include "Utilities/TimeSpan.hpp"

#include <string>
#include <string_view>

namespace Corvanne::Core {

enum class TimeFormatType { Short, Long, LongWithoutZeros };

// Texts of times and periods, built from the words for their units.
class TimerUtils {
public:
    // Long from one day on.
    static TimeFormatType FormatOfTimeLeft(Utilities::TimeSpan left)
    {
        return left.TotalDays() >= 1 ? TimeFormatType::Long : TimeFormatType::Short;
    }
    // "01:15", "03:04:05", "2:03:04:05"
    static std::string ToShortFormat(Utilities::TimeSpan time);
    // The long form has the two largest units ("2d 3h "), each followed by a space.
    static std::string ToTimerFormat(Utilities::TimeSpan time, TimeFormatType type, std::string_view second,
                                     std::string_view minute, std::string_view hour, std::string_view day);
    // The word for exactly one unit, else nothing.
    static std::string ToShortPeriodFormat(const SubscriptionPeriodModel& period, std::string_view day,
                                           std::string_view week, std::string_view month, std::string_view year);
    static std::string ToLongPeriodFormat(const SubscriptionPeriodModel& period, std::string_view day,
                                          std::string_view week, std::string_view month, std::string_view year);
};

} // namespace Corvanne::Core

// Times that a back end sends as plain numbers of some unit. With fractions, a number keeps what is less than one.
#pragma once

#include "Utilities/DateTime.hpp"

#include <optional>

namespace Corvanne::Orbisk {

enum class TimeUnit { Ticks, Millisecond, Second, Minute, Hour, Day }; // a tick is 100 nanoseconds

class UnitTimeConverterUtilities {
public:
    static Utilities::Json WriteValue(Utilities::TimeSpan duration, TimeUnit unit, bool fractions);
    // None for null; throws Utilities::JsonError for what isn't a number. Apart from ticks, a result has whole
    // milliseconds.
    static std::optional<Utilities::TimeSpan> ReadTimeSpan(const Utilities::Json& json, TimeUnit unit, bool fractions);
};

struct UnitTimeSpanConverter {
    Orbisk::TimeUnit TimeUnit = Orbisk::TimeUnit::Ticks;
    bool SupportFloatingNumbers = false;

    Utilities::Json Write(std::optional<Utilities::TimeSpan> duration) const;
    std::optional<Utilities::TimeSpan> Read(const Utilities::Json& json) const;
};

// Counts from the first second of 1970, UTC.
struct UnitDateTimeConverter {
    Orbisk::TimeUnit TimeUnit = Orbisk::TimeUnit::Ticks;
    bool SupportFloatingNumbers = false;

    Utilities::Json Write(std::optional<Utilities::DateTime> moment) const;
    std::optional<Utilities::DateTime> Read(const Utilities::Json& json) const;
};

} // namespace Corvanne::Orbisk

#pragma once

#include "Utilities/DateTime.hpp"

#include <cstdint>

namespace Corvanne::Orbisk {

// Moments as back ends count them: since the first second of 1970, UTC.
class UnixTimestamp {
public:
    // The clock's reading counts as UTC.
    static std::int64_t ToUnixMilliseconds(const Utilities::DateTime& moment);
    static Utilities::DateTime ToDateTime(std::int64_t seconds);
};

} // namespace Corvanne::Orbisk

/*
 * Converts between moments and counts from the start of 1970; it gives milliseconds but takes
 * seconds, so one result can't go straight into the other.
 */
#include "CampaignSdk/Utils/UnixTimestamp.hpp"

namespace Corvanne::Orbisk {

using Utilities::DateTime;
using Utilities::TimeSpan;

namespace {

const DateTime Epoch(1970, 1, 1, 0, 0, 0, Utilities::DateTimeKind::Utc);

} // namespace

std::int64_t UnixTimestamp::ToUnixMilliseconds(const DateTime& moment)
{
    return (moment - Epoch).Ticks() / (TimeSpan::TicksPerSecond / 1000);
}

DateTime UnixTimestamp::ToDateTime(std::int64_t seconds)
{
    return Epoch + TimeSpan::FromSeconds(static_cast<double>(seconds));
}

} // namespace Corvanne::Orbisk

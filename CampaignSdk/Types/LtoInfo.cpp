/*
 * Works out how long an offer still runs, takes over its later changes and puts it into one line
 * of text.
 */
#include "CampaignSdk/Types/LtoInfo.hpp"

#include "Engine/Time.hpp"

#include <fmt/format.h>

namespace Corvanne::Orbisk {

// The end has to be in UTC, like the clock it is compared with. An end at 12:00 gives minus five
// minutes at 12:05.
Utilities::TimeSpan LtoInfo::RemainingTime() const { return EndTime - Utilities::DateTime(Time::UtcNow()); }

void LtoInfo::TakeUpdatesFrom(const LtoInfo& update)
{
    // An update without a badge takes the present badge away.
    EndTime = update.EndTime;
    BadgeCreative = update.BadgeCreative;
}

std::string LtoInfo::ToText() const
{
    // Without a badge, or with one that has no resource, the type stays empty in the text.
    auto resource = BadgeCreative && BadgeCreative->Resource ? Utilities::EnumName(BadgeCreative->Resource->Type) : "";
    return fmt::format("Spot={}; CampaignName={}; ResourceType={}; Start={}; End={}", Spot, CampaignName, resource,
                       StartTime.ToText(), EndTime.ToText());
}

} // namespace Corvanne::Orbisk

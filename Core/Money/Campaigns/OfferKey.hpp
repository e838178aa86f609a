#pragma once

#include "CampaignSdk/Types/LtoInfo.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

// The name under which the profile remembers that the player has seen an offer: "shop_sale_05/14/2024 13:05:00".
inline std::string GetOfferKey(const Orbisk::LtoInfo& offer)
{
    auto& start = offer.StartTime;
    return fmt::format("{}_{}_{:02}/{:02}/{:04} {:02}:{:02}:{:02}", offer.Spot, offer.CampaignName, start.Month(),
                       start.Day(), start.Year(), start.Hour(), start.Minute(), start.Second());
}

} // namespace Corvanne::Core

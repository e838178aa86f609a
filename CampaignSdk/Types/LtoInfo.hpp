#pragma once

#include "CampaignSdk/Types/CreativeResource.hpp"
#include "Utilities/BoxedValue.hpp"
#include "Utilities/DateTime.hpp"

#include <optional>
#include <string>

namespace Corvanne::Orbisk {

// The badge that shows an offer on a screen of the game.
struct LtoBadgeCreative {
    std::string Tag, Title, LabelText;
    std::optional<CreativeResource> Resource;
    std::string Placeholder;
    bool HasTimer = false;
    int LastMinutesTimer = 0; // shows the time that is left once it is at most so many minutes; 0 never does
    Utilities::BoxedMap Attributes;

    bool operator==(const LtoBadgeCreative&) const = default;
};

// An offer that stands for a limited time.
struct LtoInfo {
    std::string Spot; // where in the game it is offered
    std::string CampaignName;
    Utilities::DateTime StartTime, EndTime;
    std::optional<LtoBadgeCreative> BadgeCreative;

    // Negative once the offer has ended.
    Utilities::TimeSpan RemainingTime() const;
    // Name, spot and start of an offer never change.
    void TakeUpdatesFrom(const LtoInfo& update);
    std::string ToText() const;
    bool operator==(const LtoInfo&) const = default;
};

} // namespace Corvanne::Orbisk

#pragma once

#include "Core/Base/Config/ConfigSection.hpp"
#include "Core/Outside/Attribution/AdjustEvent.hpp"

#include <array>

namespace Corvanne::Core {

// What a milestone looks at.
enum class MilestoneCounter {
    Session,
    PlayTime, // in whole minutes
    AdImpressions,
    Purchases,
    RewardedVideos,
    InterVideos,
    LifetimeValue, // in whole cents
    TrackingAllowed,
    TrackingRefused
};

// Whom attribution reports to, and the player's milestones. One without a token is never told.
class AttributionConfig final : public ConfigSection {
public:
    bool EnableAdjustLogging = false;
    std::string AdjustAppGPS, AdjustAppIOS;         // the app's tokens
    std::string MistplayIOSToken, MistplayGPSToken; // of the event that tells of active play
    bool EnableLTVTracking = false;
    std::array<AdjustEvent, 83> Milestones; // in the file each has a name of its own, such as "SessionNumber5"

    AttributionConfig();
    std::vector<AdjustEvent*> MilestonesOf(MilestoneCounter counter);

    std::string Name() const override { return "Attribution"; }
    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Core

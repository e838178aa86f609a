/*
 * Supplies the attribution code with four lists of events, all of them empty, and registers no
 * members of its own.
 */
#pragma once

#include "Core/Base/Config/ConfigSection.hpp"
#include "Core/Outside/Attribution/AdjustEvent.hpp"

#include <span>

namespace Corvanne::Pimbrel {

// The game's own milestones for attribution. There are none yet.
class PimbrelAdjustConfig final : public Core::ConfigSection {
public:
    using Events = std::span<Core::AdjustEvent>;

    // The empty span has size 0, so a loop over it simply does nothing. A span doesn't own its
    // elements: events returned here later need storage that outlives the call.
    Events EnumerateAllLevelEvents() { return {}; }
    Events EnumerateAllLevelDay0Events() { return {}; }
    Events EnumerateAllRewardedDay0Events() { return {}; }
    Events EnumerateAllRewardedDay3Events() { return {}; }

    std::string Name() const override { return "Pimbrel Adjust"; }
    const Utilities::MemberTable& Members() const override { return Utilities::TableOf<PimbrelAdjustConfig>(); }
    static void Describe(Utilities::MemberTable&) {}
};

} // namespace Corvanne::Pimbrel

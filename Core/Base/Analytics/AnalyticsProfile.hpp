#pragma once

#include "Core/Base/Profile/ProfileSection.hpp"

#include <set>
#include <string>

namespace Corvanne::Core {

// What analytics remember about the player.
class AnalyticsProfile final : public ProfileSection {
public:
    std::set<std::string> CompletedUniqueEvents; // names of events that are never sent again
    bool IsLTVTrackingSupported = false;         // only profiles that were new with this switch have it on

    std::string Name() const override { return "Analytics"; }
    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);

protected:
    void SectionCreated() override { IsLTVTrackingSupported = true; }
};

} // namespace Corvanne::Core

#pragma once

#include "Core/Base/Profile/ProfileSection.hpp"
#include "Engine/Container/Need.hpp"

#include <map>

namespace Corvanne::Core {

class QuellonCampaigns;
class QuellonConfig;

// Lets testers switch campaigns off, spot by spot. Every spot that the game asks at is remembered.
class DebugOrbiskProfile final : public ProfileSection {
public:
    bool AllowRequestUnknownSpot = true;                    // the switch of a spot that is met for the first time
    std::map<std::string, bool> GeneralSpots, ProjectSpots; // the framework's own, and the game's

    bool IsSpotEnabled(const std::string& spot);

    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);

private:
    void Construct() override;
    Need<QuellonConfig> _config{this};
    Need<QuellonCampaigns> _campaigns{this};
};

} // namespace Corvanne::Core

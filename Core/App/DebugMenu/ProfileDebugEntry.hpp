#pragma once

#include "Core/App/DebugMenu/IDebugEntry.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Core {

class ProfileService;

// The page that tells how often the player's profile is written, and makes a new player.
class ProfileDebugEntry final : public Object, public IDebugEntry {
public:
    std::string Name() const override { return "Profile"; }
    float SortingWeight() const override { return 10; }
    DebugEntryResult Draw(Utilities::Prefs& prefs) override;

private:
    Need<ProfileService> _profiles{this};
};

} // namespace Corvanne::Core

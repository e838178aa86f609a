#pragma once

#include "Core/App/DebugMenu/IDebugEntry.hpp"
#include "Engine/Container/Need.hpp"

#include <functional>

namespace Corvanne::Core {

class CommonProfile;
class UserInfo;

// The page of attribution: the counters of the player's milestones, which can be raised, and what was told. Raising
// them sends milestones, as playing does.
class AdjustDebugEntry final : public Object, public IDebugEntry {
public:
    std::string Name() const override { return "Adjust"; }
    float SortingWeight() const override { return 2; }
    DebugEntryResult Draw(Utilities::Prefs& prefs) override;

private:
    void DrawCounters();
    void DrawSent(Utilities::Prefs& prefs);

    Need<CommonProfile> _profile{this};
    Need<UserInfo> _userInfo{this};
};

} // namespace Corvanne::Core

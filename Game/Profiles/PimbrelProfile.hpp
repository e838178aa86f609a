#pragma once

#include "Core/Base/Profile/ProfileSection.hpp"
#include "Engine/Container/Need.hpp"
#include "Rules/Cells/SkinType.hpp"
#include "Rules/GameplayTypes.hpp"
#include "Utilities/CalendarDay.hpp"

#include <map>

namespace Corvanne::Core {
class DailyChallengeProfile;
}

namespace Corvanne::Pimbrel {

// The game's own marks of what the player has seen and used.
class PimbrelProfile final : public Core::ProfileSection {
    using GameplayMode = Gameplay::GameplayMode;

public:
    Property<bool> DailyChallengeLockedShown; // whether the lock isn't news any more
    bool DailyChallengeLockedSkipped = false;
    Utilities::CalendarDay DailyChallengeCurrentDayOpenDate; // the day whose level was opened last
    Utilities::CalendarDay DailyChallengeSelectedDay;        // the day whose progress was taken back last
    std::map<GameplayMode, int> ReviveShowed;                // on the present board
    std::map<Gameplay::SkinType, int> RewardSkinsAvailableLevel;
    bool IsMetaMigrationToNewNeeded = false; // not saved

    int GetReviveShowed(GameplayMode mode) { return ReviveShowed[mode]; }
    void AddReviveShowed(GameplayMode mode);
    void ResetReviveShowed(GameplayMode mode);
    bool IsCurrentDayOpened() const;

    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);

protected:
    void SectionLoaded() override;
    std::vector<Core::BumpToVersion> Migrations() override;

private:
    Need<Core::DailyChallengeProfile> _dailyChallenge{this};
};

} // namespace Corvanne::Pimbrel

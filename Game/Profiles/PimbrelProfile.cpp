/*
 * Keeps marks about revives and the daily challenge, and saves at once when a revive is counted or
 * reset. Two answers come from comparing these marks with the daily challenge's own profile:
 * whether its lock is still news, settled once the section has loaded, and whether the level of
 * the current day was opened.
 */
#include "Game/Profiles/PimbrelProfile.hpp"

#include "Core/Offers/DailyChallenge/DailyChallengeProfile.hpp"

namespace Corvanne::Pimbrel {

const Utilities::MemberTable& PimbrelProfile::Members() const { return Utilities::TableOf<PimbrelProfile>(); }
void PimbrelProfile::Describe(Utilities::MemberTable& table)
{
    using P = PimbrelProfile;
    ProfileSection::Describe(table);
    table.Member("DailyChallengeLockedShown", &P::DailyChallengeLockedShown);
    table.Member("DailyChallengeLockedSkipped", &P::DailyChallengeLockedSkipped);
    table.Member("DailyChallengeCurrentDayOpenDate", &P::DailyChallengeCurrentDayOpenDate);
    table.Member("DailyChallengeSelectedDay", &P::DailyChallengeSelectedDay);
    table.Member("ReviveShowed", &P::ReviveShowed);
    table.Member("RewardSkinsAvailableLevel", &P::RewardSkinsAvailableLevel);
    table.LeaveOut(&PimbrelProfile::IsMetaMigrationToNewNeeded);
}

void PimbrelProfile::AddReviveShowed(GameplayMode mode)
{
    // A mode without an entry starts from 0, so its first revive makes 1.
    ++ReviveShowed[mode];
    Save();
}

void PimbrelProfile::ResetReviveShowed(GameplayMode mode)
{
    ReviveShowed[mode] = 0;
    Save();
}

bool PimbrelProfile::IsCurrentDayOpened() const
{
    return DailyChallengeCurrentDayOpenDate == _dailyChallenge->CurrentDay.Value();
}

// Whoever has played the daily challenge before needs no word about its lock.
void PimbrelProfile::SectionLoaded()
{
    if (!DailyChallengeLockedShown && _dailyChallenge->TotalPassedDays > 0) {
        DailyChallengeLockedShown = true;
        DailyChallengeLockedSkipped = true;
    }
}

std::vector<Core::BumpToVersion> PimbrelProfile::Migrations()
{
    // Only a flag is raised, and it isn't saved, so whoever acts on it has to do so in the same
    // run.
    return {{"1.6.6", [this] { IsMetaMigrationToNewNeeded = true; }}};
}

} // namespace Corvanne::Pimbrel

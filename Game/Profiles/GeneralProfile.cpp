/*
 * Names the members that go into the save, and holds one migration, marked 1.6.4, that carries the
 * passed days of the daily challenge over into the common profile.
 */
#include "Game/Profiles/GeneralProfile.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProfile.hpp"

namespace Corvanne::Pimbrel {

const Utilities::MemberTable& GeneralProfile::Members() const { return Utilities::TableOf<GeneralProfile>(); }
void GeneralProfile::Describe(Utilities::MemberTable& table)
{
    ProfileSection::Describe(table);
    table.Member("CurrentModeType", &GeneralProfile::CurrentModeType);
    table.Member("CurrentOrderNumber", &GeneralProfile::CurrentOrderNumber);
    table.Member("LevelPassedTotal", &GeneralProfile::LevelPassedTotal);
    table.Member("CurrentStageNumber", &GeneralProfile::CurrentStageNumber);
    table.Member("StayOnRepeat", &GeneralProfile::StayOnRepeat);
}

std::vector<Core::BumpToVersion> GeneralProfile::Migrations()
{
    // Completed boards of the daily challenge were not counted before.
    return {{"1.6.4", [this] {
                 // Created only where it is missing: emplace over counts that are already there
                 // would throw them away.
                 if (!_common->LevelsInfo)
                     _common->LevelsInfo.emplace();
                 // The count is set, not added to, so 12 passed days give 12 however often this
                 // runs.
                 auto tag = Utilities::EnumText(Gameplay::ModesType::DailyChallenge);
                 (*_common->LevelsInfo)[tag].CompletedLevelsCount = _dailyChallenge->TotalPassedDays.Value();
             }}};
}

} // namespace Corvanne::Pimbrel

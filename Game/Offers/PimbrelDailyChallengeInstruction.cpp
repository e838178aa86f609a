/*
 * Answers the daily challenge's questions about levels from the game's progress and profiles. The
 * pack's tag links both sources, so it has to match the key under which the profile keeps the
 * pack's progress.
 */
#include "Game/Offers/PimbrelDailyChallengeInstruction.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProfile.hpp"
#include "Game/Services/PimbrelProgressService.hpp"

namespace Corvanne::Pimbrel {

namespace {

constexpr char Tag[] = "daily_challenge"; // of the pack

} // namespace

int PimbrelDailyChallengeInstruction::DailyChallengeLevelsCount() const { return _progress->GetLevelsCount(Tag); }

std::optional<int> PimbrelDailyChallengeInstruction::MaxDailyLevelKey() const
{
    auto& levels = _common->LevelsInfo;
    // The key after the completed levels: 4 completed give 5. A profile without any levels info,
    // or without this pack, gives 1.
    return 1 + (levels && levels->contains(Tag) ? levels->at(Tag).CompletedLevelsCount.Value() : 0);
}

int PimbrelDailyChallengeInstruction::GetLevelNumber(const Utilities::DateTime& realDate) const
{
    // Only dates are compared, so two times on the selected day count as the same day.
    bool isOther = _progress->CurrentMode() == Gameplay::ModesType::DailyChallenge &&
                   realDate.Date() != _profile->SelectedDay.Date();
    return isOther ? _progress->GetDailyChallengeRealLevelNumber(realDate, 1, false) : _progress->GetRealLevelNumber();
}

} // namespace Corvanne::Pimbrel

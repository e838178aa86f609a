/*
 * Rewrites the saved calendar of the daily challenge, which spans the whole previous month and the
 * present one up to today. Days are also numbered as orders through both months, so that order 1
 * is the first day of the previous month. Two methods fill the calendar, the other two start from
 * the number of a board: HasBoard tells whether a group holds it, and ToBoard, which expects a
 * number that passed this check, turns its order into a date and its place into a stage.
 */
#include "Modules/DebugMenu/DailyChallengeJump.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProfile.hpp"
#include "Game/Levels/PimbrelGroupsProviderService.hpp"
#include "Game/Profiles/GeneralProfile.hpp"
#include "Game/Profiles/PimbrelProfile.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Services/PimbrelProgressService.hpp"

namespace Corvanne::Pimbrel {

using Utilities::DateTime;

void DailyChallengeJump::OpenAllDays()
{
    auto today = _profile->Today(), lastMonth = today.AddMonths(-1);
    for (int day = 1; day <= DateTime::DaysInMonth(lastMonth.Year(), lastMonth.Month()); ++day)
        _profile->RewardedDays.emplace_back(lastMonth.Month(), day);
    for (int day = 1; day < today.Day(); ++day)
        _profile->RewardedDays.emplace_back(today.Month(), day);
}

void DailyChallengeJump::PassAllDaysExceptOne()
{
    auto mode = Gameplay::ModesType::DailyChallenge;
    _groups->PrepareGroupLevels(mode);
    auto today = _profile->Today(), lastMonth = today.AddMonths(-1);
    int daysBefore = DateTime::DaysInMonth(lastMonth.Year(), lastMonth.Month());
    bool isOneLeft = false;
    int boards = 0;
    // With 30 days in the previous month and today the 5th, order runs from 35 down to 1: 32 is
    // day 2 of this month, 30 is day 30 of the one before.
    for (int order = daysBefore + today.Day(); order > 0; --order) { // one a day, over both months
        bool isCurrent = order > daysBefore;
        auto& passed = isCurrent ? _profile->CurrentMonthPassedDays : _profile->PrevMonthPassedDays;
        int day = isCurrent ? order - daysBefore : order;
        if (!passed.Contains(day)) {
            // Walking backwards, the first day found open is the latest one. It alone is skipped,
            // which also keeps its boards out of the sum.
            if (!std::exchange(isOneLeft, true)) {
                _profile->SelectedDay = _profile->GetLastNotPassedDay(isCurrent);
                continue;
            }
            passed.Add(day);
            _profile->TotalPassedDays = _profile->TotalPassedDays + 1;
        }
        // Days passed earlier are counted as well, since the sum replaces the stored count.
        if (auto group = _groups->LevelGroups[mode].Find(order))
            boards += static_cast<int>(group->GroupData.size());
    }
    (*_common->LevelsInfo)[Utilities::EnumText(mode)].CompletedLevelsCount = boards;
    _profile->Save();
    _common->Save();
}

bool DailyChallengeJump::HasBoard(int number)
{
    return _groups->GetLevelsGroup(Gameplay::ModesType::DailyChallenge, number).first > 0;
}

void DailyChallengeJump::ToBoard(int number)
{
    auto mode = Gameplay::ModesType::DailyChallenge;
    auto [order, group] = _groups->GetLevelsGroup(mode, number);
    auto lastMonth = _profile->Today().AddMonths(-1);
    // On 15 March lastMonth is 15 February, and adding 1 - 15 = -14 days gives 1 February.
    auto firstDay = lastMonth.AddDays(1 - lastMonth.Day()); // that of the first order
    _profile->SelectedDay = _pimbrel->DailyChallengeSelectedDay = firstDay.AddDays(order - 1);
    _sessionInfo->ChangeGameplayMode(Gameplay::GameplayMode::DailyChallenge);
    _progress->ClearSavedLevelData();
    // Stages count from one: a board at index 2 becomes stage 3.
    auto place = std::ranges::find(group.GroupData, number) - group.GroupData.begin();
    _general->CurrentStageNumber[mode] = static_cast<int>(place) + 1;
    _general->Save();
    _pimbrel->Save();
}

} // namespace Corvanne::Pimbrel

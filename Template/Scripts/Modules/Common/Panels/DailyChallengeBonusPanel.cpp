/*
 * Picks the closed and the open picture by the grade of the available month, and reports how the
 * reward was claimed. The sprite lists are filled through Describe and read in Initialize.
 */
#include "Template/Scripts/Modules/Common/Panels/DailyChallengeBonusPanel.hpp"

#include "Core/Monetization/Quellon/DoubleBonus/DailyChallenge/DailyChallengeEventService.hpp"
#include "Core/Monetization/Quellon/DoubleBonus/DailyChallenge/DailyChallengeProcessor.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(DailyChallengeBonusPanel);

DailyChallengeBonusPanel::DailyChallengeBonusPanel() = default;
DailyChallengeBonusPanel::~DailyChallengeBonusPanel() = default;

void DailyChallengeBonusPanel::Describe(MemberTable& table)
{
    using P = DailyChallengeBonusPanel;
    LevelBasedDoubleBonusPanel::Describe(table);
    table.Member("ClosedSprites", &P::_closedSprites).Required();
    table.Member("OpenSprites", &P::_openSprites).Required();
    table.Member("Closed", &P::_closed).Required();
    table.Member("Open", &P::_open).Required();
}

void DailyChallengeBonusPanel::Initialize()
{
    LevelBasedDoubleBonusPanel::Initialize();
    auto month = Core::DailyChallengeService::Index(_processor->GetAvailableMonth());
    auto grade = static_cast<std::size_t>(_challengeProfile->MonthsGarde[month]);
    // Grades beyond the list take its last sprite: with three sprites, grade 1 gives index 1 and
    // grade 5 gives index 2. Both lists need at least one sprite, since size() - 1 wraps round at
    // zero.
    _closed->Sprite = _closedSprites[std::min(grade, _closedSprites.size() - 1)];
    _open->Sprite = _openSprites[std::min(grade, _openSprites.size() - 1)];
}

// Only sends an event here, which also says whether the selected challenge is available.
void DailyChallengeBonusPanel::OnClaim(bool isDoubled)
{
    bool isSelectedAvailable = _processor->IsSelectedAvailable();
    if (isDoubled)
        _dailyEvents->DailyChallengeRewardDoubled(isSelectedAvailable);
    else
        _dailyEvents->DailyChallengeRewardClaimed(isSelectedAvailable);
}

} // namespace Corvanne::Pimbrel

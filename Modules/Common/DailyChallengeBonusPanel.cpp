/*
 * Dresses the chest by the grade stored for the available month and reports how its reward was
 * taken. Opening and claiming are left to the base panel, which calls OnClaim.
 */
#include "Modules/Common/DailyChallengeBonusPanel.hpp"

#include "Core/Offers/DailyChallenge/DailyChallengeEventService.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProcessor.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(DailyChallengeBonusPanel);

void DailyChallengeBonusPanel::Describe(MemberTable& table)
{
    using P = DailyChallengeBonusPanel;
    LevelBasedDoubleBonusPanel::Describe(table);
    table.Member("ClosedSprites", &P::_closedSprites);
    table.Member("OpenSprites", &P::_openSprites);
    table.Member("Closed", &P::_closed).Required();
    table.Member("Open", &P::_open).Required();
}

void DailyChallengeBonusPanel::Initialize()
{
    LevelBasedDoubleBonusPanel::Initialize();
    auto month = Core::DailyChallengeService::Index(_processor->GetAvailableMonth());
    // With three pictures in a list, grades 0 to 2 pick their own and grade 3 keeps the
    // template's. The lists are checked apart, so their lengths may differ.
    auto grade = static_cast<std::size_t>(_challengeProfile->MonthsGarde[month]);
    if (grade < _closedSprites.size())
        _closed->Sprite = _closedSprites[grade];
    if (grade < _openSprites.size())
        _open->Sprite = _openSprites[grade];
}

// The base calls this before it passes the click on, so the selected day is looked up before the
// campaign can react to the claim.
void DailyChallengeBonusPanel::OnClaim(bool isDoubled)
{
    bool isSelectedAvailable = _processor->IsSelectedAvailable();
    if (isDoubled)
        _dailyEvents->DailyChallengeRewardDoubled(isSelectedAvailable);
    else
        _dailyEvents->DailyChallengeRewardClaimed(isSelectedAvailable);
}

} // namespace Corvanne::Pimbrel

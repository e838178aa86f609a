/*
 * Keeps a button's marker in step with the days still open. Construct either hides the node or
 * wires up the click and the calendar changes. ShowOpenDays turns one answer of the service into
 * marker and animation, and also runs from Enabled.
 */
#include "Modules/Menu/DailyChallengeBadgeController.hpp"

#include "Core/App/TabBar/TabBarPanel.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeService.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Game/Configs/DailyChallengeConfig.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Modules/PanelIds.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(DailyChallengeBadgeController);

void DailyChallengeBadgeController::Describe(MemberTable& table)
{
    table.Member("Button", &DailyChallengeBadgeController::_button).Required();
    table.Member("Marker", &DailyChallengeBadgeController::_marker).Required();
    table.Member("Animator", &DailyChallengeBadgeController::_animator);
}

void DailyChallengeBadgeController::Construct()
{
    // With a LevelLockCount of 10, 9 passed levels hide the node and 10 leave it. The return comes
    // before the subscriptions, so a locked badge listens to nothing.
    if (_config->LevelLock && _progress->LevelPassedTotal() < _config->LevelLockCount)
        return GetNode().SetActive(false);
    UntilDestroyed() += _button->Clicked().Subscribe([this] {
        // A click does nothing while the bar is missing or not in the Show state.
        if (auto tabBar = _tabBar->GetPanel(); tabBar && tabBar->State() == Core::PanelState::Show)
            tabBar->NavigateTo(PanelIds::DailyChallenge, true);
    });
    UntilDestroyed() += _service->OnDayChanged().Subscribe([this] { ShowOpenDays(); });
    UntilDestroyed() += _service->OnMonthChanged().Subscribe([this](bool) { ShowOpenDays(); });
}

void DailyChallengeBadgeController::ShowOpenDays()
{
    bool isAnyOpen = _service->IsMonthPlayable(Core::DailyChallengeService::Month::Current);
    _marker->SetActive(isAnyOpen);
    if (_animator)
        _animator->SetTrigger(isAnyOpen ? "Activate" : "Deactivate");
}

} // namespace Corvanne::Pimbrel

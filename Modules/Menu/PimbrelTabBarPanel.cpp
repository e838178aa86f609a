/*
 * Decides which screen the menu's tab bar opens on. The start index is set before the base class
 * initializes; once the navigator is set up, the daily challenge may replace that screen, and a
 * waiting deep link is handled last.
 */
#include "Modules/Menu/PimbrelTabBarPanel.hpp"

#include "Core/Offers/DailyChallenge/DailyChallengeProfile.hpp"
#include "Game/Configs/DailyChallengeConfig.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Services/LinkNavigatorInstruction.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Modules/PanelIds.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelTabBarPanel);

// Wherever it was left, it opens on the second button.
void PimbrelTabBarPanel::Initialize()
{
    auto& instructions = _tabBarInstruction->Instructions;
    if (auto found = instructions.find(TabBarInstructionKey); found != instructions.end())
        found->second.InitScreenIndex = 1;
    TabBarPanel::Initialize();
}

void PimbrelTabBarPanel::SetupNavigator()
{
    TabBarPanel::SetupNavigator();
    OpenDailyChallengeIfDue();
    // Comes after the daily challenge, so that a link's wish is the later one.
    _links->TryProcessDeepLink();
}

void PimbrelTabBarPanel::OpenDailyChallengeIfDue()
{
    if (!ScreenNavigator.GetScreen(PanelIds::DailyChallenge))
        return;
    // Tested before the mode, so when both hold the entry counts as a session start.
    if (IsDailyChallengeNew())
        _sessionInfo->DailyChallengeEntry = DailyChallengeEntry::SessionStart;
    else if (_sessionInfo->GameplayMode == Gameplay::GameplayMode::DailyChallenge)
        _sessionInfo->DailyChallengeEntry = static_cast<DailyChallengeEntry>(-1);
    else
        return;
    ScreenNavigator.NavigateTo(PanelIds::DailyChallenge, false);
}

bool PimbrelTabBarPanel::IsDailyChallengeNew() const
{
    auto& firstOpen = _dailyChallengeConfig->DCFirstOpen;
    // The level bound is inclusive: with LevelNumber 10, ten passed levels are enough and nine are
    // not.
    return firstOpen.Enable && _sessionInfo->IsColdStart && !_dailyChallengeProfile->FirstDailyOpen &&
           _progress->LevelPassedTotal() >= firstOpen.LevelNumber;
}

} // namespace Corvanne::Pimbrel

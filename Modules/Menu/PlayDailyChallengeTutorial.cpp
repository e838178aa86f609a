/*
 * Leads the player to the daily challenge tab with a tapping hand, a bubble and the home screen's
 * tutorial background. Play checks the level, waits for the tab bar and the home screen, and skips
 * the show if the profile says the player knows the tab already. Everything put on screen
 * registers its own removal in one list, which TakeDown clears.
 */
#include "Modules/Menu/PlayDailyChallengeTutorial.hpp"

#include "Core/App/TabBar/TabBarPanel.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Game/Configs/DailyChallengeConfig.hpp"
#include "Game/Profiles/PimbrelProfile.hpp"
#include "Game/Tutorial/TutorialHand.hpp"
#include "Game/Tutorial/TutorialProfile.hpp"
#include "Modules/Menu/DailyChallengeTutorialBubble.hpp"
#include "Modules/Menu/HomePanel.hpp"

namespace Corvanne::Pimbrel {

Task<> PlayDailyChallengeTutorial::Play()
{
    // With LevelLockCount 5 the tutorial can run from level 6 on.
    if (_tutorials->CurrentLevel() <= _config->LevelLockCount)
        throw OperationCancelled(); // the next menu looks again
    auto token = Token();
    auto isMenuShown = [this] {
        auto tabBar = _tabBarPanel->GetPanel();
        return tabBar && tabBar->State() == Core::PanelState::Show;
    };
    co_await WaitUntil(isMenuShown, token);
    // Needs the wait above, since FindHand uses the tab bar without testing it.
    if (!FindHand())
        throw OperationCancelled();
    co_await WaitUntil([this] { return IsHomeShown(); }, token);
    bool isKnown = _pimbrelProfile->DailyChallengeLockedSkipped && _pimbrelProfile->DailyChallengeLockedShown;
    // The two profile flags count only while the level lock is configured; without it the hand is
    // shown regardless.
    if (!_config->LevelLock || !isKnown)
        co_await WaitPlayDailyChallenge();
}

Task<> PlayDailyChallengeTutorial::WaitPlayDailyChallenge()
{
    auto token = Token();
    Handle hand = FindHand();
    hand->Click(hand->GetNode().WorldPosition());
    _shown.Add([hand] {
        if (hand)
            hand->Hide();
    });
    if (Handle bubble = _tabBarPanel->GetPanel()->GetNode().GetInChildren<DailyChallengeTutorialBubble>(true)) {
        bubble->GetNode().SetActive(true);
        _shown.Add([bubble] {
            if (bubble)
                bubble->GetNode().SetActive(false);
        });
    }
    bool isTouched = false;
    // Declared after isTouched, so it is destroyed first and its callback can't write to a flag
    // that is gone.
    Subscription touching;
    if (Handle home = dynamic_cast<HomePanel*>(_menuPanel->GetPanel())) {
        touching = home->OnDailyChallengeTutorialBackgroundClick().Subscribe([&] { isTouched = true; });
        home->SetTutorialRootEnabled(true);
        _shown.Add([home] {
            if (home)
                home->SetTutorialRootEnabled(false);
        });
    }
    // IsHomeShown is also false without a tab bar, so the panel is tested too: losing the whole
    // menu doesn't count as leaving the home screen.
    co_await WaitUntil([&] { return isTouched || (_tabBarPanel->GetPanel() && !IsHomeShown()); }, token);
    _pimbrelProfile->DailyChallengeLockedSkipped = true;
    _pimbrelProfile->Save();
}

void PlayDailyChallengeTutorial::Complete() { _tutorials->Complete(Type()); }

TutorialHand* PlayDailyChallengeTutorial::FindHand() const
{
    auto tab = _tabBarPanel->GetPanel()->Selector(PanelIds::DailyChallenge);
    return tab && tab->GetNode().IsActive() ? tab->GetNode().GetInChildren<TutorialHand>(true) : nullptr;
}

bool PlayDailyChallengeTutorial::IsHomeShown() const
{
    auto tabBar = _tabBarPanel->GetPanel();
    auto screen = tabBar ? tabBar->ScreenNavigator.Current() : nullptr;
    return screen && screen->Id() == PanelIds::Home;
}

} // namespace Corvanne::Pimbrel

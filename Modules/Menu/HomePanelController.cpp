/*
 * Links HomePanel to the game mode and the analytics. Initialize needs a loaded tab bar; it fills
 * the panel and starts the visibility reports. The other methods pass calls on, and do nothing if
 * the panel isn't a HomePanel.
 */
#include "Modules/Menu/HomePanelController.hpp"

#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Services/PimbrelEventService.hpp"
#include "Game/Services/PimbrelProgressService.hpp"

namespace Corvanne::Pimbrel {

void HomePanelController::Initialize(HomePanel::LevelSelected onLevelSelected)
{
    auto& navigator = _tabBarPanel->GetPanel()->ScreenNavigator;
    // The mode comes first, as home->Init writes a label that depends on it; on another tab the
    // mode is left as it is.
    if (navigator.Current()->Id() == PanelIds::Home) {
        _sessionInfo->ChangeGameplayMode(Gameplay::GameplayMode::Regular);
        _progress->TryChangeCurrentMode(Gameplay::ModesType::Common);
    }
    auto home = Home();
    if (!home)
        return;
    home->Init(std::move(onLevelSelected));
    auto report = [this] { _events->MainScreenOpenedTrigger(_sessionInfo->GameplayMode); };
    report();
    auto screen = navigator.GetScreen(PanelIds::Home);
    _disposables += screen->State().SubscribeChanges(
        [report, wasSeen = IsVisible(screen->State())](Core::TabBarScreenState state) mutable {
            // The exchange returns the old visibility and stores the new one, so false then true
            // reports, while true then true doesn't.
            if (!std::exchange(wasSeen, IsVisible(state)) && wasSeen)
                report();
        });
}

void HomePanelController::Begin()
{
    if (auto home = Home())
        home->Begin();
}

void HomePanelController::PlayButtonEnabled(bool isEnabled)
{
    if (auto home = Home()) {
        home->PlayButton().GetNode().SetActive(isEnabled);
        home->ShowLevel(); // the daily challenge has none
    }
}

void HomePanelController::TutorialRootEnabled(bool isEnabled)
{
    if (auto home = Home())
        home->SetTutorialRootEnabled(isEnabled);
}

} // namespace Corvanne::Pimbrel

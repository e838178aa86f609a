/*
 * Registers a level's panels and services in the container, from the panels named in the configs
 * and two nodes of the scene. InstallBindings binds what the modes share and calls InstallMode in
 * the middle for the rest, so a derived installer changes the popups and the controller by
 * overriding that one method. The services bound at the end ask for the pause popup and for an
 * OrderPlayer, which the earlier steps supply.
 */
#include "Modules/Gameplay/GameplayInstaller.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Panels/PanelBindings.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Configs/PanelsConfig.hpp"
#include "Game/Configs/PimbrelGameplayConfig.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Session/GameplayHudController.hpp"
#include "Game/Session/PimbrelGameplayHudPanel.hpp"
#include "Modules/Common/TaskPopup/TaskPopup.hpp"
#include "Modules/Gameplay/GameplayController.hpp"
#include "Modules/Gameplay/HotSessionPause.hpp"
#include "Modules/Gameplay/InGameNavigationProvider.hpp"
#include "Modules/Gameplay/Panels/GameplayLosePopup.hpp"
#include "Modules/Gameplay/Panels/GameplayMechanicPanelBase.hpp"
#include "Modules/Gameplay/Panels/GameplayProgressBarPanel.hpp"
#include "Modules/Gameplay/Panels/HintPanel.hpp"
#include "Modules/Gameplay/Panels/PimbrelPauseHotSessionPopup.hpp"
#include "Modules/Gameplay/Panels/RestartPopup.hpp"
#include "Modules/Gameplay/PopupsController.hpp"
#include "Modules/PanelIds.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(GameplayInstaller);

void GameplayInstaller::Describe(MemberTable& table)
{
    // InstallBindings dereferences both roots without a check, so the scene has to set them.
    table.Member("SafeAreaRoot", &GameplayInstaller::_safeAreaRoot).Required();
    table.Member("BackgroundRoot", &GameplayInstaller::_backgroundRoot).Required();
}

// An override replaces this whole list, so it has to bind its own OrderPlayer and the panels that
// one asks for, such as the mechanic panel, the HUD and the win, lose and restart popups.
void GameplayInstaller::InstallMode(Container& container, const PanelsConfig& panels, Node* safeArea)
{
    using Core::BindPanel;
    BindPanel<GameplayMechanicPanelBase>(container, panels.GameplayMechanicPanel, {}, safeArea);
    BindPanel<PimbrelGameplayHudPanel>(container, panels.GameplayHudPanel, {}, safeArea);
    // The win and pause popups share a base type, so the id is what tells them apart when a panel
    // is asked for.
    BindPanel<GameplayResultPopupBase>(container, panels.GameplayWinPopup, PanelIds::Win);
    BindPanel<GameplayLosePopup>(container, panels.GameplayLosePopup, PanelIds::Lose);
    BindPanel<GameplayLoseProgressPopup>(container, panels.GameplayLoseProgressPopup, PanelIds::LoseProgress);
    BindPanel<RestartPopup>(container, panels.GameplayRestartPopup, PanelIds::Restart);
    container.Bind<GameplayController>();
}

void GameplayInstaller::InstallBindings(Container& container)
{
    using Core::BindPanel;
    Node *safeArea = _safeAreaRoot, *background = _backgroundRoot;
    auto& panels = container.Resolve<PanelsConfig>();
    BindPanel<Core::Panel>(container, panels.GameplayBackgroundPanel, PanelIds::GameplayBackground, background);
    BindPanel<GameplayProgressBarPanel>(container, panels.GameplayProgressBarPanel, {}, safeArea);
    BindPanel<GameplayResultPopupBase>(container, panels.GameplayPausePopup, PanelIds::Pause);
    InstallMode(container, panels, safeArea);
    // Offers inside these popups.
    Core::TryBindPanel<Core::CreativePanel>(container, panels.CurrencyPromo, PanelIds::CurrencyPromo);
    Core::TryBindPanel<Core::CreativePanel>(container, panels.NoAdsPromo, PanelIds::NoAdsPromo);
    Core::TryBindPanel<Core::CreativePanel>(container, panels.ModePromo, PanelIds::ModePromo);
    Core::TryBindPanel<TaskPopup>(container, panels.TaskPopup);
    auto& gameplay = container.Resolve<PimbrelGameplayConfig>();
    Core::TryBindPanel<HintPanel>(container, gameplay.HintPanel, {}, safeArea);
    // This one goes under the system parent instead of the level's safe area.
    Core::TryBindPanel<PimbrelPauseHotSessionPopup>(container, gameplay.PauseHotSessionPanel, {},
                                                    Core::PanelParentType::System);
    // Its button on the pause is shown only with it.
    Core::TryBindPanel<Core::Panel>(container, panels.MenuSettingsPanel, PanelIds::Settings);

    container.Bind<HotSessionPause>();
    container.Bind<InGameNavigationProvider>();
    container.Bind<PopupsController>();
    container.Bind<GameplayHudController>();
    // The nodes already exist, so they are bound as they are, under names by which others can ask
    // for them.
    container.BindReady(*_safeAreaRoot, "SafeAreaRoot");
    container.BindReady(*_backgroundRoot, "BackgroundRoot");
}

} // namespace Corvanne::Pimbrel

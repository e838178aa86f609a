/*
 * Puts together what a level's container holds: panels under the scene's two root nodes, popups,
 * helper controllers and the roots themselves. Describe ties the two roots to names in the
 * component's member table, and InstallBindings reads them and does the common part. In its midst
 * it calls InstallMode for the panels and the controller that belong to the mode. The panels come
 * from PanelsConfig and PimbrelGameplayConfig, which have to be resolvable from the container
 * beforehand.
 */
#include "Template/Scripts/Modules/Gameplay/GameplayInstaller.hpp"

#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/UI/Panels/PanelBindings.hpp"
#include "Scripts/Configs/PanelsConfig.hpp"
#include "Scripts/Configs/PimbrelGameplayConfig.hpp"
#include "Scripts/Configs/PimbrelSessionConfig.hpp"
#include "Scripts/Session/GameplayHudController.hpp"
#include "Scripts/Session/PimbrelGameplayHudPanel.hpp"
#include "Scripts/Session/View/Board/BoardSettings.hpp"
#include "Template/Scripts/Modules/Common/TaskPopup/TaskPopup.hpp"
#include "Template/Scripts/Modules/Gameplay/GameplayController.hpp"
#include "Template/Scripts/Modules/Gameplay/HotSessionPause.hpp"
#include "Template/Scripts/Modules/Gameplay/Panels/GameplayLosePopup.hpp"
#include "Template/Scripts/Modules/Gameplay/Panels/GameplayMechanicPanelBase.hpp"
#include "Template/Scripts/Modules/Gameplay/Panels/GameplayProgressBarPanel.hpp"
#include "Template/Scripts/Modules/Gameplay/Panels/HintPanel.hpp"
#include "Template/Scripts/Modules/Gameplay/Panels/PimbrelPauseHotSessionPopup.hpp"
#include "Template/Scripts/Modules/Gameplay/Panels/RestartPopup.hpp"
#include "Template/Scripts/Modules/Gameplay/PopupsController.hpp"
#include "Template/Scripts/Modules/Navigation/InGameNavigationProvider.hpp"
#include "Template/Scripts/Modules/PanelIds.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(GameplayInstaller);

void GameplayInstaller::Describe(MemberTable& table)
{
    // Both roots are required because InstallBindings dereferences them without a check.
    table.Member("SafeAreaRoot", &GameplayInstaller::_safeAreaRoot).Required();
    table.Member("BackgroundRoot", &GameplayInstaller::_backgroundRoot).Required();
}

void GameplayInstaller::InstallMode(Container& container, const PanelsConfig& panels, Node* safeArea)
{
    using Core::BindPanel;
    BindPanel<GameplayMechanicPanelBase>(container, panels.GameplayMechanicPanel, {}, safeArea);
    BindPanel<PimbrelGameplayHudPanel>(container, panels.GameplayHudPanel, {}, safeArea);
    // GameplayResultPopupBase is bound here for the win and in InstallBindings for the pause, so
    // the ids must differ; GameplayController asks for each by its id.
    BindPanel<GameplayResultPopupBase>(container, panels.GameplayWinPopup, PanelIds::Win);
    BindPanel<GameplayLosePopup>(container, panels.GameplayLosePopup, PanelIds::Lose);
    // GameplayController::TryApplyFullRestart asks its question with this popup, which it loads
    // when FullRestart is set.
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
    // The three promos have the same type, CreativePanel, and differ by id alone, so a wrong id
    // would swap the offers.
    Core::TryBindPanel<Core::CreativePanel>(container, panels.NoAdsPromo, PanelIds::NoAdsPromo);
    Core::TryBindPanel<Core::CreativePanel>(container, panels.ModePromo, PanelIds::ModePromo);
    Core::TryBindPanel<TaskPopup>(container, panels.TaskPopup);
    auto& gameplay = container.Resolve<PimbrelGameplayConfig>();
    Core::TryBindPanel<HintPanel>(container, gameplay.HintPanel, {}, safeArea);
    // Goes under the System parent and not the safe area, apart from the level's own panels.
    Core::TryBindPanel<PimbrelPauseHotSessionPopup>(container, gameplay.PauseHotSessionPanel, {},
                                                    Core::PanelParentType::System);
    // Its button on the pause is shown only with it.
    Core::TryBindPanel<Core::Panel>(container, panels.MenuSettingsPanel, PanelIds::Settings);

    container.Bind<HotSessionPause>();
    container.Bind<InGameNavigationProvider>();
    container.Bind<PopupsController>();
    container.Bind<GameplayHudController>();
    // The nodes already exist in the scene, so they are bound as they are, each under a name
    // because both have the type Node.
    container.BindReady(*_safeAreaRoot, "SafeAreaRoot");
    container.BindReady(*_backgroundRoot, "BackgroundRoot");
}

} // namespace Corvanne::Pimbrel

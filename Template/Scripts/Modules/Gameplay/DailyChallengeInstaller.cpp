/*
 * Binds what a daily challenge has of its own: its play panel, HUD, the win, lose and restart
 * popups, and the controller that runs them. InstallMode gets the container, the panel config and
 * the parent node from its caller, so it resolves nothing itself.
 */
#include "Template/Scripts/Modules/Gameplay/DailyChallengeInstaller.hpp"

#include "Core/UI/Panels/PanelBindings.hpp"
#include "Scripts/Configs/PanelsConfig.hpp"
#include "Scripts/Session/PimbrelGameplayHudPanel.hpp"
#include "Template/Scripts/Modules/Gameplay/DailyChallengeGameplayController.hpp"
#include "Template/Scripts/Modules/Gameplay/Panels/GameplayLosePopup.hpp"
#include "Template/Scripts/Modules/Gameplay/Panels/GameplayMechanicPanelBase.hpp"
#include "Template/Scripts/Modules/Gameplay/Panels/RestartPopup.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(DailyChallengeInstaller);

void DailyChallengeInstaller::InstallMode(Container& container, const PanelsConfig& panels, Node* safeArea)
{
    using Core::BindPanel;
    BindPanel<GameplayMechanicPanelBase>(container, panels.DailyChallengeGameplayMechanicPanel, {}, safeArea);
    BindPanel<PimbrelGameplayHudPanel>(container, panels.DailyChallengeGameplayHudPanel, {}, safeArea);
    // The two panels above hang under safeArea and have no id, while the three popups name no
    // parent and are told apart by id.
    BindPanel<GameplayResultPopupBase>(container, panels.DailyChallengeGameplayWinPopup, PanelIds::Win);
    BindPanel<GameplayLosePopup>(container, panels.DailyChallengeGameplayLosePopup, PanelIds::Lose);
    BindPanel<RestartPopup>(container, panels.DailyChallengeGameplayRestartPopup, PanelIds::Restart);
    container.Bind<DailyChallengeGameplayController>();
}

} // namespace Corvanne::Pimbrel

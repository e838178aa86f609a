/*
 * Binds what a level of the daily challenge needs on top of the shared gameplay: its own panels
 * and popups, taken from the panels config, and the controller that plays the order.
 */
#include "Modules/Gameplay/DailyChallengeInstaller.hpp"

#include "Core/Panels/PanelBindings.hpp"
#include "Game/Configs/PanelsConfig.hpp"
#include "Game/Session/PimbrelGameplayHudPanel.hpp"
#include "Modules/Gameplay/DailyChallengeGameplayController.hpp"
#include "Modules/Gameplay/Panels/GameplayLosePopup.hpp"
#include "Modules/Gameplay/Panels/GameplayMechanicPanelBase.hpp"
#include "Modules/Gameplay/Panels/RestartPopup.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(DailyChallengeInstaller);

void DailyChallengeInstaller::InstallMode(Container& container, const PanelsConfig& panels, Node* safeArea)
{
    using Core::BindPanel;
    // The two panels seen during play get the safe area as their parent and no id of their own.
    // The popups below are bound the other way round, with an id and without a parent.
    BindPanel<GameplayMechanicPanelBase>(container, panels.DailyChallengeGameplayMechanicPanel, {}, safeArea);
    BindPanel<PimbrelGameplayHudPanel>(container, panels.DailyChallengeGameplayHudPanel, {}, safeArea);
    BindPanel<GameplayResultPopupBase>(container, panels.DailyChallengeGameplayWinPopup, PanelIds::Win);
    BindPanel<GameplayLosePopup>(container, panels.DailyChallengeGameplayLosePopup, PanelIds::Lose);
    BindPanel<RestartPopup>(container, panels.DailyChallengeGameplayRestartPopup, PanelIds::Restart);
    container.Bind<DailyChallengeGameplayController>();
}

} // namespace Corvanne::Pimbrel

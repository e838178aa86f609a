/*
 * Registers popups in the container from a detached task that first waits for PanelsConfig to
 * load. InstallBindings doesn't wait for that task, so a popup bound here can't be resolved until
 * the task has gone through. The ids in the bindings are what other code must ask by.
 */
#include "Modules/LevelBasedPanelsInstaller.hpp"

#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Panels/PanelBindings.hpp"
#include "Core/Panels/PanelIds.hpp"
#include "Game/Configs/PanelsConfig.hpp"
#include "Modules/Common/RestorePurchasesResultPopup.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(LevelBasedPanelsInstaller);

// The task shares ownership of the container, which therefore can't be destroyed while the load is
// still awaited.
void LevelBasedPanelsInstaller::InstallBindings(Container& container) { Detach(BindWhenLoaded(Share(container))); }

Task<> LevelBasedPanelsInstaller::BindWhenLoaded(std::shared_ptr<Container> container)
{
    auto& panels = container->Resolve<PanelsConfig>();
    co_await panels.LoadAwaiter();
    // Shared ownership doesn't stop the container from being disposed during the wait, and nothing
    // may be bound into it after that.
    if (container->IsDisposed())
        co_return;
    using Core::CreativePanel, Core::TryBindPanel;
    Core::BindPanel<CreativePanel>(*container, "Templates/DailyChallenge/MonthChest.json",
                                   Core::PanelIds::DailyChallengeChestPopup, Core::PanelParentType::System);
    TryBindPanel<CreativePanel>(*container, panels.RemoveAdsPopup, "remove_ads");
    TryBindPanel<Core::Popup>(*container, panels.UpdatePopup, "update_custom");
    TryBindPanel<RestorePurchasesResultPopup>(*container, panels.RestorePurchasesResultPopup);
    TryBindPanel<CreativePanel>(*container, panels.RefillCellsPopup, "cells_refill");
    TryBindPanel<CreativePanel>(*container, panels.RefillCoinsPopup, "coins_refill");
    TryBindPanel<CreativePanel>(*container, panels.RefillHintsPopup, "hints_refill");
    TryBindPanel<CreativePanel>(*container, panels.RefillLivesPopup, "lives_refill");
    TryBindPanel<CreativePanel>(*container, panels.RefillStarsPopup, "stars_refill");
    TryBindPanel<CreativePanel>(*container, panels.RefillMovesPopup, "moves_refill");
    TryBindPanel<CreativePanel>(*container, panels.RefillSwapsPopup, "swaps_refill");
}

} // namespace Corvanne::Pimbrel

/*
 * Ties a Back key subscription to the panel on the same node and drops it, with the state
 * subscription itself, once hiding begins.
 */
#include "Core/Panels/SystemPanels/SystemClosePopup.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(SystemClosePopup);

void SystemClosePopup::Construct()
{
    auto& panel = Require<Panel>();
    UntilDestroyed() += _navigationStack->Subscribe([&panel](int) { panel.Hide(); });
    UntilDestroyed() += panel.State().SubscribeChanges([this](PanelState state) {
        if (IsHiddenOrHiding(state))
            UntilDestroyed().Clear();
    });
}

} // namespace Corvanne::Core

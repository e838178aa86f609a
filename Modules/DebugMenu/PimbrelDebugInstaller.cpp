/*
 * Puts the two debug pages of this game into the container, after the base installer has made its
 * own bindings.
 */
#include "Modules/DebugMenu/PimbrelDebugInstaller.hpp"

#include "Modules/DebugMenu/PimbrelGameplayDebugEntry.hpp"
#include "Modules/DebugMenu/PimbrelNotificationDebug.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelDebugInstaller);

void PimbrelDebugInstaller::InstallBindings(Container& container)
{
    DebugInstaller::InstallBindings(container);
    container.Bind<PimbrelGameplayDebugEntry>();
    container.Bind<PimbrelNotificationDebug>();
}

} // namespace Corvanne::Pimbrel

/*
 * Binds the game's own debug classes on top of those of DebugInstaller, which must be called here
 * because this override replaces it.
 */
#include "Template/Scripts/Debug/PimbrelDebugInstaller.hpp"

#include "Template/Scripts/Debug/PimbrelGameplayDebugEntry.hpp"
#include "Template/Scripts/Debug/PimbrelNotificationDebug.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelDebugInstaller);

void PimbrelDebugInstaller::InstallBindings(Container& container)
{
    DebugInstaller::InstallBindings(container);
    container.Bind<PimbrelGameplayDebugEntry>();
    container.Bind<PimbrelNotificationDebug>();
}

} // namespace Corvanne::Pimbrel

#include "Template/Scripts/Debug/PimbrelDebugInstaller.hpp"

#include "Core/App/Modules/IModuleHistory.hpp"
#include "Core/App/Wallet/Wallet.hpp"
#include "Core/Monetization/Quellon/DoubleBonus/DailyChallenge/DailyChallengeEventService.hpp"
#include "Core/Notifications/NotificationService.hpp"
#include "Scripts/Services/PimbrelProgressService.hpp"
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

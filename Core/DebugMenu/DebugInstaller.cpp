#include "Core/DebugMenu/DebugInstaller.hpp"

#include "Core/App/Haptics/VibrationService.hpp"
#include "Core/App/Localization/LocalizationPanel.hpp"
#include "Core/DebugMenu/AdjustDebugEntry.hpp"
#include "Core/DebugMenu/BuildInfoDrawer.hpp"
#include "Core/DebugMenu/ConfigsDebugEntry.hpp"
#include "Core/DebugMenu/DebugMenu.hpp"
#include "Core/DebugMenu/DebugMenuOpener.hpp"
#include "Core/DebugMenu/DebugOrbiskProfile.hpp"
#include "Core/DebugMenu/DiagnosticEntry.hpp"
#include "Core/DebugMenu/LocalizationEntry.hpp"
#include "Core/DebugMenu/LogConsole.hpp"
#include "Core/DebugMenu/MaxDebugEntry.hpp"
#include "Core/DebugMenu/NotificationsDebugEntry.hpp"
#include "Core/DebugMenu/OrbiskDebugEntry.hpp"
#include "Core/DebugMenu/PanelsDebugEntry.hpp"
#include "Core/DebugMenu/PerformanceMonitor.hpp"
#include "Core/DebugMenu/ProfileDebugEntry.hpp"
#include "Core/DebugMenu/ProfileMoqDebugEntry.hpp"
#include "Core/DebugMenu/PurchasesDebugEntry.hpp"
#include "Core/DebugMenu/VibrationsDebugEntry.hpp"
#include "Core/Monetization/Quellon/QuellonConfig.hpp"

namespace Corvanne::Core {

void DebugInstaller::Describe(MemberTable& table) { table.Member("VersionPanel", &DebugInstaller::_versionPanel); }

void DebugInstaller::InstallBindings(Container& container)
{
    if (_versionPanel)
        container.BindReady(*_versionPanel);
    container.Bind<LogConsole>();
    container.Bind<PerformanceMonitor>();
    container.Bind<DebugMenu>();
    container.Bind<DebugMenuOpener>();
    container.Bind<DiagnosticEntry>();
    container.Bind<BuildInfoDrawer>();
    container.Bind<LocalizationEntry>();
    container.Bind<PurchasesDebugEntry>();
    container.Bind<ConfigsDebugEntry>();
    container.Bind<DebugOrbiskProfile>();
    container.Bind<OrbiskDebugEntry>();
    container.Bind<MaxDebugEntry>();
    container.Bind<PanelsDebugEntry>();
    container.Bind<VibrationsDebugEntry>();
    container.Bind<AdjustDebugEntry>();
    container.Bind<NotificationsDebugEntry>();
    container.Bind<ProfileDebugEntry>();
    container.Bind<ProfileMoqDebugEntry>();
}

} // namespace Corvanne::Core

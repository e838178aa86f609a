#include "Core/App/DebugMenu/DebugInstaller.hpp"

#include "Core/App/DebugMenu/AdjustDebugEntry.hpp"
#include "Core/App/DebugMenu/BuildInfoDrawer.hpp"
#include "Core/App/DebugMenu/ConfigsDebugEntry.hpp"
#include "Core/App/DebugMenu/DebugMenu.hpp"
#include "Core/App/DebugMenu/DebugMenuOpener.hpp"
#include "Core/App/DebugMenu/DiagnosticEntry.hpp"
#include "Core/App/DebugMenu/LocalizationEntry.hpp"
#include "Core/App/DebugMenu/LogConsole.hpp"
#include "Core/App/DebugMenu/MaxDebugEntry.hpp"
#include "Core/App/DebugMenu/NotificationsDebugEntry.hpp"
#include "Core/App/DebugMenu/OrbiskDebugEntry.hpp"
#include "Core/App/DebugMenu/PanelsDebugEntry.hpp"
#include "Core/App/DebugMenu/PerformanceMonitor.hpp"
#include "Core/App/DebugMenu/ProfileDebugEntry.hpp"
#include "Core/App/DebugMenu/ProfileMoqDebugEntry.hpp"
#include "Core/App/DebugMenu/PurchasesDebugEntry.hpp"
#include "Core/App/DebugMenu/VibrationsDebugEntry.hpp"
#include "Core/Base/Device/VibrationService.hpp"
#include "Core/Money/Campaigns/DebugOrbiskProfile.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Panels/Localization/LocalizationPanel.hpp"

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

#include "Core/DebugMenu/DebugInstaller.hpp"

#include "Core/Analytics/AnalyticsService.hpp"
#include "Core/Analytics/ICrashHandler.hpp"
#include "Core/App/Config/ConfigService.hpp"
#include "Core/App/Modules/IModuleHistory.hpp"
#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/App/Services/UserInfo.hpp"
#include "Core/App/Wallet/Wallet.hpp"
#include "Core/DebugMenu/ConfigsDebugEntry.hpp"
#include "Core/DebugMenu/DebugMenu.hpp"
#include "Core/DebugMenu/DebugMenuOpener.hpp"
#include "Core/DebugMenu/DiagnosticEntry.hpp"
#include "Core/DebugMenu/LogConsole.hpp"
#include "Core/DebugMenu/PerformanceMonitor.hpp"
#include "Core/DebugMenu/ProfileMoqDebugEntry.hpp"
#include "Core/Monetization/Advertisement/IAdsMediator.hpp"
#include "Core/Systems/Network/NetworkService.hpp"
#include "Core/Systems/Network/NetworkTimeService.hpp"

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
    container.Bind<ConfigsDebugEntry>();
    container.Bind<ProfileMoqDebugEntry>();
}

} // namespace Corvanne::Core

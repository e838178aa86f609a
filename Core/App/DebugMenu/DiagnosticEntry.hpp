#pragma once

#include "Core/App/DebugMenu/IDebugEntry.hpp"
#include "Core/Base/Profile/ProfileStates.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Observables/Property.hpp"

namespace Corvanne::Core {

class AnalyticsService;
class CommonProfile;
class LogConsole;
class NetworkService;
class NetworkTimeService;
class PerformanceMonitor;
class VersionPanel;
struct ICrashHandler;
struct IModuleHistory;

// The first page of the debug menu: frame rate, network and loading times, the log, the performance monitor, and
// buttons that try out how failures are reported.
class DiagnosticEntry final : public Object, public IDebugEntry {
public:
    std::string Name() const override { return "Diagnostic"; }
    bool Foldable() const override { return false; }
    float SortingWeight() const override { return 0; }
    DebugEntryResult Draw(Utilities::Prefs& prefs) override;

private:
    void DrawSwitches();
    void DrawLoadTimes();
    // These answer whether the menu has to make room.
    bool DrawInputAndVersion();
    bool DrawLogs();
    void DrawMonitor();
    void DrawMode(const char* label, Property<OverlayModuleState>& mode);
    void DrawExceptions();

    Need<CommonProfile> _profile{this};
    Need<NetworkService> _network{this};
    Need<NetworkTimeService> _networkTime{this};
    Need<IModuleHistory> _history{this};
    Need<AnalyticsService> _analytics{this};
    Need<LogConsole> _console{this};
    Need<PerformanceMonitor> _monitor{this};
    Need<VersionPanel*> _versionPanel{this};
    Need<ICrashHandler*> _crashes{this};
};

} // namespace Corvanne::Core

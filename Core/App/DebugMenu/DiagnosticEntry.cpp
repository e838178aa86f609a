#include "Core/App/DebugMenu/DiagnosticEntry.hpp"

#include "Core/App/DebugMenu/DebugMenu.hpp"
#include "Core/App/DebugMenu/LogConsole.hpp"
#include "Core/App/DebugMenu/PerformanceMonitor.hpp"
#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/AppEvents.hpp"
#include "Core/Base/Analytics/ICrashHandler.hpp"
#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Base/Device/NetworkTimeService.hpp"
#include "Core/Base/Modules/IModuleHistory.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Panels/SystemPanels/VersionPanel.hpp"
#include "Engine/Application.hpp"
#include "Engine/FrameRate.hpp"
#include "SceneUtilities/GUITools.hpp"
#include "SceneUtilities/InputUtility.hpp"
#include "Utilities/SafeFile.hpp"

#include <cstdlib>
#include <imgui.h>
#include <thread>

namespace Corvanne::Core {

using Utilities::GUITools;

DebugEntryResult DiagnosticEntry::Draw(Utilities::Prefs&)
{
    DrawSwitches();
    DrawLoadTimes();
    if (bool isOn = _profile->LogsWidgetEnabled; GUITools::DrawToggle("Enable Logs Widget", isOn))
        _profile->LogsWidgetEnabled = isOn;
    bool makesRoom = DrawInputAndVersion();
    makesRoom |= DrawLogs();
    DrawMonitor();
    DrawExceptions();
    GUITools::Section section("Analytics");
    if (GUITools::DrawButton("Send ConsentNonGranted event"))
        _analytics->LogEvent(ConsentNonGrantedEvent());
    return makesRoom ? DebugEntryResult::Close : DebugEntryResult::Nothing;
}

void DiagnosticEntry::DrawSwitches()
{
    auto rate = static_cast<float>(FrameRate::Target());
    if (GUITools::DrawSliderField("Target FPS:", rate, -1, 240))
        FrameRate::SetTarget(static_cast<int>(rate));
    GUITools::DrawToggle("Emulate Disable Network", _network->ForceDisabled);
    if (bool isOn = DebugMenu::DetectShakeEnabled(); GUITools::DrawToggle("Open debug panel by shaking", isOn))
        DebugMenu::SetDetectShakeEnabled(isOn);
    auto now = _networkTime->UtcNow();
    GUITools::DrawText("Network Time: ",
                       fmt::format("{:02}/{:02}/{:04} {:02}:{:02}:{:02} {}", now.Month(), now.Day(), now.Year(),
                                   now.Hour(), now.Minute(), now.Second(),
                                   _networkTime->IsNetworkTimeProtected() ? "" : "(not protected)"),
                       95);
    if (bool isOn = _profile->AmazonTestMode; GUITools::DrawToggle("Amazon testing", isOn))
        _profile->AmazonTestMode = isOn;
    GUITools::DrawText("Current FPS:", std::to_string(_monitor->CurrentFps()));
}

void DiagnosticEntry::DrawLoadTimes()
{
    GUITools::Section section("Average Load Time");
    for (auto& [scene, seconds] : _history->GetAverageLoadingTimes())
        GUITools::DrawText(scene + ":", fmt::format("{:.3f}", seconds));
}

bool DiagnosticEntry::DrawInputAndVersion()
{
    bool isReset = GUITools::DrawButton("Reset Input Lock");
    if (isReset)
        Utilities::InputUtility::ForceDebugDispose();
    if (!_versionPanel)
        return isReset;
    GUITools::Beside();
    auto& node = _versionPanel->GetNode();
    if (GUITools::DrawButton(node.IsActive() ? "Disable version panel" : "Enable version panel"))
        node.SetActive(!node.IsActive());
    return isReset;
}

bool DiagnosticEntry::DrawLogs()
{
    GUITools::Section section("Logs");
    bool isOpened = GUITools::DrawButton("Open Console");
    if (isOpened)
        _console->Open();
    GUITools::Beside();
    bool isCopied = GUITools::DrawButton("Copy All");
    if (isCopied)
        Application::SetClipboard(_console->AllText());
    GUITools::Beside();
    bool isShared = GUITools::DrawButton("Share All");
    if (isShared) {
        // The file's path goes to the clipboard and its folder opens.
        auto file = Application::DataFolder() / "log.txt";
        Utilities::SafeFile::Write(file, _console->AllText());
        Application::SetClipboard(file.string());
        Application::OpenAddress("file://" + file.parent_path().string());
    }
    return isOpened || isCopied || isShared;
}

void DiagnosticEntry::DrawMonitor()
{
    GUITools::Section section("Performance monitor");
    ImGui::BeginTable("Modes", 4);
    DrawMode("[FPS]", _profile->OverlayFpsState);
    DrawMode("[RAM]", _profile->OverlayRamState);
    DrawMode("[AUDIO]", _profile->OverlayAudioState);
    DrawMode("[ADVANCED]", _profile->OverlayAdvancedState);
    ImGui::EndTable();
}

void DiagnosticEntry::DrawMode(const char* label, Property<OverlayModuleState>& mode)
{
    using enum OverlayModuleState;
    GUITools::Scope scope(label);
    ImGui::TableNextColumn();
    ImGui::AlignTextToFramePadding();
    ImGui::TextUnformatted(label);
    for (auto [state, name] :
         {std::pair(FULL, "FULL"), {TEXT, "TEXT"}, {BASIC, "BASIC"}, {BACKGROUND, "BACKGR"}, {OFF, "OFF"}})
        if (ImGui::RadioButton(name, mode == state) && mode != state)
            mode = state;
}

void DiagnosticEntry::DrawExceptions()
{
    auto report = [this](const char* message, const char* log) {
        if (_crashes)
            _crashes->HandleException(std::make_exception_ptr(std::runtime_error(message)), log);
    };
    {
        GUITools::Section section("Exceptions");
        if (GUITools::DrawButton("Simple"))
            throw std::runtime_error("Simple Exception");
        GUITools::Beside();
        if (GUITools::DrawButton("Threaded")) {
            std::exception_ptr failure;
            std::thread([&] { failure = std::make_exception_ptr(std::runtime_error("Threaded Exception")); }).join();
            Log::Exception(failure, "A thread failed");
        }
        GUITools::Beside();
        if (GUITools::DrawButton("Crashlytics with Log"))
            report("Threaded Test Exception", "Test Log");
    }
    GUITools::Section section("Crashes");
    if (GUITools::DrawButton("Fatal")) {
        report("Fatal Test Exception", "The debug menu ends the game");
        std::abort();
    }
}

} // namespace Corvanne::Core

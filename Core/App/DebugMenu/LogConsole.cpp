/*
 * Keeps the recent log lines in memory and draws them with Dear ImGui, either as a small button
 * with counts or as a window over the lower half of the safe area. Initialize hooks the class to
 * the profile switch and to the log; from then on Take fills the buffer on whichever thread logs,
 * while GuiRender reads it. The two sides meet only under the mutex. Whether the window is open is
 * not under that lock, so Open and the drawing have to share a thread.
 */
#include "Core/App/DebugMenu/LogConsole.hpp"

#include "Core/App/DebugMenu/DebugMenu.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Engine/Application.hpp"
#include "Engine/Render/GuiPass.hpp"
#include "SceneUtilities/GUITools.hpp"

#include <imgui.h>
#include <imgui_internal.h>

namespace Corvanne::Core {

using Utilities::GUITools;

namespace {

ImVec4 ColorOf(LogKind kind)
{
    switch (kind) {
    case LogKind::Info:
        return {0.9f, 0.9f, 0.9f, 1};
    case LogKind::Warning:
        return {1, 0.8f, 0.3f, 1};
    case LogKind::Error:
    case LogKind::Exception:
        return {1, 0.45f, 0.4f, 1};
    }
    return {};
}

} // namespace

void LogConsole::Initialize()
{
    _subscriptions += _profile->LogsWidgetEnabled.Subscribe([this](bool isEnabled) {
        std::lock_guard lock(_mutex);
        _hasButton = isEnabled;
    });
    _subscriptions += Log::Listen([this](LogKind kind, const std::string& message) { Take(kind, message); });
}

void LogConsole::Take(LogKind kind, const std::string& message)
{
    std::lock_guard lock(_mutex);
    _lines.push_back({kind, message});
    if (_lines.size() > MostLines)
        _lines.pop_front();
    if (kind == LogKind::Info)
        return;
    ++(kind == LogKind::Warning ? _warnings : _errors);
    _hasButton = true;
}

std::string LogConsole::AllText() const
{
    std::lock_guard lock(_mutex);
    std::string text;
    for (auto& line : _lines)
        text += line.text + "\n";
    return text;
}

void LogConsole::GuiRender()
{
    if (_isOpen)
        DrawWindow();
    else
        DrawButton();
}

void LogConsole::DrawButton()
{
    // The text is made under the lock and drawn after it, so logging threads wait only for the
    // formatting.
    std::string label;
    {
        std::lock_guard lock(_mutex);
        if (!_hasButton)
            return;
        label = fmt::format("Log: {} warnings, {} errors", _warnings, _errors);
    }
    auto safe = GuiPass::SafeArea();
    // In the corner it covers no booster; the menu has its way out there.
    auto menu = ImGui::FindWindowByName("DebugMenu");
    float below = menu && menu->WasActive ? DebugMenu::FooterHeight : 0;
    ImGui::SetNextWindowPos({safe.x + safe.width - 16, safe.y + safe.height - below}, 0, {1, 1});
    ImGui::Begin("LogButton", nullptr,
                 ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_AlwaysAutoResize | ImGuiWindowFlags_NoBackground |
                     ImGuiWindowFlags_NoFocusOnAppearing);
    if (GUITools::DrawButton(label))
        Open();
    ImGui::End();
}

void LogConsole::DrawWindow()
{
    auto safe = GuiPass::SafeArea();
    ImGui::SetNextWindowPos({safe.x, safe.y + safe.height / 2});
    ImGui::SetNextWindowSize({safe.width, safe.height / 2});
    ImGui::Begin("Log", nullptr, ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove);
    if (GUITools::DrawButton("Close log"))
        _isOpen = false;
    GUITools::Beside();
    // AllText takes the mutex itself, and one thread must not lock a std::mutex twice, so this has
    // to stay outside the locked block below.
    if (GUITools::DrawButton("Copy log"))
        Application::SetClipboard(AllText());
    ImGui::BeginChild("Lines");
    {
        std::lock_guard lock(_mutex);
        for (auto& line : _lines) {
            ImGui::PushStyleColor(ImGuiCol_Text, ColorOf(line.kind));
            // The text goes in as an argument, since a percent sign in a message would otherwise
            // be read as a format.
            ImGui::TextWrapped("%s", line.text.c_str());
            ImGui::PopStyleColor();
        }
    }
    if (ImGui::GetScrollY() >= ImGui::GetScrollMaxY()) // follows until somebody scrolls back
        ImGui::SetScrollHereY(1);
    ImGui::EndChild();
    ImGui::End();
}

} // namespace Corvanne::Core

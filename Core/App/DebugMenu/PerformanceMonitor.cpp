/*
 * Samples frame time, loudness and memory in Tick and draws them in a small see-through window in
 * GuiRender. Each sampled measure has its own state in the profile: OFF stops the sampling,
 * BACKGROUND samples without drawing, and FULL adds the curve to the number. Samples go into
 * fixed-length curves, from which both the window and CurrentFps read.
 */
#include "Core/App/DebugMenu/PerformanceMonitor.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Engine/Render/GuiPass.hpp"
#include "Engine/Render/Renderer.hpp"
#include "Engine/Screen.hpp"
#include "Engine/Sound/AudioOutput.hpp"
#include "Engine/Time.hpp"

#include <SDL2/SDL.h>
#include <fstream>
#include <imgui.h>
#include <numeric>
#include <unistd.h>

namespace Corvanne::Core {

namespace {

constexpr double MemorySeconds = 0.5; // between two looks

bool IsShown(OverlayModuleState state)
{
    return state != OverlayModuleState::BACKGROUND && state != OverlayModuleState::OFF;
}

// The second field of statm is the resident size in pages: 51200 pages of 4096 bytes give 200 MB.
// If the file cannot be read, the result is 0.
float UsedMegabytes()
{
    std::ifstream file("/proc/self/statm");
    long total = 0, used = 0;
    file >> total >> used;
    return static_cast<float>(used) * static_cast<float>(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

std::string DriverName()
{
    SDL_RendererInfo info{};
    SDL_GetRendererInfo(Renderer::Driver(), &info);
    return info.name ? info.name : "";
}

} // namespace

void PerformanceMonitor::Curve::Add(float value)
{
    std::shift_left(_values.begin(), _values.end(), 1);
    _values.back() = value;
}

float PerformanceMonitor::Curve::Mean() const
{
    // Places not filled yet hold 0 and are left out of the count, so after 10, 20 and 30 the mean
    // is 60 / 3 = 20. With nothing measured the divisor is 1 and the mean 0.
    auto measured = std::ranges::count_if(_values, [](float value) { return value > 0; });
    return std::accumulate(_values.begin(), _values.end(), 0.f) / static_cast<float>(std::max(measured, 1l));
}

void PerformanceMonitor::Curve::Draw(OverlayModuleState state, const char* label, const std::string& text,
                                     float highest) const
{
    if (!IsShown(state))
        return;
    ImGui::TextUnformatted(text.c_str());
    if (state == OverlayModuleState::FULL)
        ImGui::PlotLines(label, _values.data(), static_cast<int>(_values.size()), 0, nullptr, 0, highest, {120, 30});
}

int PerformanceMonitor::CurrentFps() const
{
    // A mean of 20 ms gives 50; before the first frame is sampled the result is 0. With the state
    // OFF no frames are added, and the figure stays at the last ones kept.
    auto mean = _frames.Mean();
    return mean > 0 ? static_cast<int>(1000 / mean) : 0;
}

void PerformanceMonitor::Tick()
{
    if (_profile->OverlayFpsState != OverlayModuleState::OFF)
        _frames.Add(Time::UnscaledDelta() * 1000);
    if (_profile->OverlayAudioState != OverlayModuleState::OFF)
        _loudness.Add(AudioOutput::Voices().Loudness());
    // Memory stands last because this return leaves Tick. The start value of -1 for the last look
    // lets the first one through at once, even at time 0.
    if (_profile->OverlayRamState == OverlayModuleState::OFF || Time::UnscaledNow() < _measuredAt + MemorySeconds)
        return;
    _measuredAt = Time::UnscaledNow();
    _memory.Add(UsedMegabytes());
}

bool PerformanceMonitor::IsSeen() const
{
    return IsShown(_profile->OverlayFpsState) || IsShown(_profile->OverlayRamState) ||
           IsShown(_profile->OverlayAudioState) || IsShown(_profile->OverlayAdvancedState);
}

void PerformanceMonitor::GuiRender()
{
    if (!IsSeen())
        return;
    auto safe = GuiPass::SafeArea();
    ImGui::SetNextWindowPos({safe.x + 4, safe.y + 4});
    ImGui::SetNextWindowBgAlpha(0.6f);
    ImGui::Begin("Monitor", nullptr,
                 ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_AlwaysAutoResize | ImGuiWindowFlags_NoInputs |
                     ImGuiWindowFlags_NoFocusOnAppearing);
    _frames.Draw(_profile->OverlayFpsState, "##frames", fmt::format("{} FPS", CurrentFps()), 50);
    _memory.Draw(_profile->OverlayRamState, "##memory", fmt::format("{:.0f} MB", _memory.Last()), 500);
    _loudness.Draw(_profile->OverlayAudioState, "##loudness", fmt::format("Sound {:.2f}", _loudness.Last()), 1);
    if (IsShown(_profile->OverlayAdvancedState)) {
        auto size = Screen::Size();
        auto& frame = Renderer::LastFrame();
        ImGui::TextUnformatted(fmt::format("{}, {:.0f} x {:.0f}\n{} batches, {:.1f} ms", DriverName(), size.x, size.y,
                                           frame.batches, frame.driver * 1000)
                                   .c_str());
    }
    ImGui::End();
}

} // namespace Corvanne::Core

// What players wait for: from the start of the program to the first board that answers, and a frame of a large board
// while tiles fly. Ends non-zero if a limit is exceeded.
#include "Engine/Application.hpp"
#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Render/Renderer.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/Walk/Walkthrough.hpp"

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <fmt/format.h>
#include <fstream>

using namespace Corvanne::Engine;

namespace {

constexpr double StartLimit = 2;      // seconds
constexpr double FrameLimit = 0.0015; // seconds of the game's own work, without the driver's

double Now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

void Play(const std::filesystem::path& folder, const char* walk)
{
    std::ofstream(folder / "benchmark.walk") << walk;
    if (!Walkthrough::Play(folder / "benchmark.walk"))
        throw std::runtime_error("The walk to the board does not hold");
}

double Part(std::vector<double>& values, double part)
{
    std::ranges::sort(values);
    return values[static_cast<std::size_t>(part * static_cast<double>(values.size() - 1))];
}

bool Report(const char* what, std::string value, bool isGood)
{
    fmt::print("{:<44} {:>12}{}\n", what, value, isGood ? "" : "   TOO MUCH");
    return isGood;
}

} // namespace

int main()
{
    double start = Now();
    char name[] = "/tmp/game-benchmark-XXXXXX";
    if (!mkdtemp(name))
        return 1;
    std::filesystem::path folder = name;
    Application::Start(
        {.FirstPicture = "Art/UI/splash.svg", .Width = 540, .Height = 1170, .Offscreen = true, .SteppedTime = true, .DataFolder = folder});
    Scenes::Load("Boot");
    Play(folder, "wait-for GameplayPimbrelMechanicPanel 20\n");
    double ready = Now() - start;

    // The order with the largest boards, played while every frame is timed.
    Play(folder, "wait 2\nskip-orders 14\ntap Restart\nwait 3\n");
    std::vector<double> frames;
    double last = 0;
    auto timing = FrameLoop::Every(FramePhase::Start, [&] {
        if (last > 0)
            frames.push_back(Now() - last - Renderer::LastFrame().driver);
        last = Now();
    });
    Play(folder, "solve\nwait 1\n");
    timing.Dispose();
    Application::Stop();
    std::filesystem::remove_all(folder);

    bool good = Report("From the start to the first board", fmt::format("{:.2f} s", ready), ready < StartLimit);
    good &= Report("Frame of a large board while tiles fly", fmt::format("{:.2f} ms", Part(frames, 0.5) * 1000),
                   Part(frames, 0.5) < FrameLimit);
    Report("The slowest of a hundred such frames", fmt::format("{:.2f} ms", Part(frames, 0.99) * 1000), true);
    return good ? 0 : 1;
}

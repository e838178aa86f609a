// What players wait for: from the start of the program to the first board that answers, and a frame of a board of
// twelve boxes at rest and while tiles fly. Ends non-zero if a limit is exceeded.
#include "Engine/Application.hpp"
#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/ProcessorTime.hpp"
#include "Engine/Render/Renderer.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/Time.hpp"
#include "Engine/Walk/Walkthrough.hpp"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <new>

using namespace Corvanne;

namespace {

constexpr double StartLimit = 2;      // seconds
constexpr double FrameLimit = 0.0015; // seconds of the game's own work, without the driver's
constexpr double PlayLimit = 0.025;   // seconds of the slowest frame after "Play", with the driver's work
constexpr double RestLimit = 5;       // allocations for each frame in which nothing happens

std::atomic<std::size_t> allocations = 0;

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

// Counts what the whole program allocates.
void* operator new(std::size_t size)
{
    ++allocations;
    if (auto memory = std::malloc(size ? size : 1))
        return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

int main()
{
    double start = Now();
    char name[] = "/tmp/game-benchmark-XXXXXX";
    if (!mkdtemp(name))
        return 1;
    std::filesystem::path folder = name;
    std::filesystem::create_directory(folder / "profiles");
    std::ofstream(folder / "profiles/Common.json") << R"({"Gdpr": 1})"; // asked, the player would hold up the start
    Application::Start({.FirstPicture = "Art/UI/splash.svg",
                        .Width = 540,
                        .Height = 1170,
                        .Offscreen = true,
                        .SteppedTime = true,
                        .DataFolder = folder});
    Renderer::DrawUnseen();
    Scenes::Load("Boot");
    Play(folder, "wait-for GameplayPimbrelMechanicPanel 20\n");
    double ready = Now() - start;

    // The way from the home screen to the board. What the driver does counts here: it has new pictures to take in.
    Play(folder, "wait 2\nskip-orders 2\nskip-tutorials\ntap Restart\nwait 1\ntap Pause\nwait 1\ntap Menu\n"
                 "wait-for PimbrelMenuMainPanel 10\nwait 2\n");
    double last = 0, slowest = 0;
    auto timing = FrameLoop::Every(FramePhase::EndOfFrame, [&] {
        if (last > 0)
            slowest = std::max(slowest, ProcessorTime() - last);
        last = ProcessorTime();
    });
    Play(folder, "tap Play\nwait-for GameplayPimbrelMechanicPanel 20\nwait 1\n");
    timing.Dispose();

    Play(folder, "wait 2\nskip-orders 18\ntap Restart\nwait 3\ncheck-board\n");
    auto before = allocations.load();
    auto firstFrame = Time::FrameCount();
    Play(folder, "wait 10\n");
    auto atRest = static_cast<double>(allocations - before) / static_cast<double>(Time::FrameCount() - firstFrame);

    // The same board, played while every frame is timed.
    std::vector<double> frames;
    last = 0;
    timing = FrameLoop::Every(FramePhase::Start, [&] {
        if (last > 0)
            frames.push_back(ProcessorTime() - last - Renderer::LastFrame().driver);
        last = ProcessorTime();
    });
    Play(folder, "solve\nwait 1\n");
    timing.Dispose();
    Application::Stop();
    std::filesystem::remove_all(folder);

    bool good = Report("From the start to the first board", fmt::format("{:.2f} s", ready), ready < StartLimit);
    good &= Report("Allocations in a frame of a resting board", fmt::format("{:.1f}", atRest), atRest < RestLimit);
    good &= Report("Frame of a large board while tiles fly", fmt::format("{:.2f} ms", Part(frames, 0.5) * 1000),
                   Part(frames, 0.5) < FrameLimit);
    Report("The slowest of a hundred such frames", fmt::format("{:.2f} ms", Part(frames, 0.99) * 1000), true);
    good &= Report("The slowest frame after \"Play\"", fmt::format("{:.1f} ms", slowest * 1000), slowest < PlayLimit);
    return good ? 0 : 1;
}

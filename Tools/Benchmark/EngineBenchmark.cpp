// What the engine itself costs: a frame of a full screen, a flow, and the way from the start of the process to the
// first picture compared with a bare window. Ends non-zero if a limit is exceeded.
#include "Engine/Application.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Motion/Tween.hpp"
#include "Engine/ProcessorTime.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Render/Canvas.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Render/Renderer.hpp"
#include "Engine/Render/SpriteRenderer.hpp"
#include "Engine/Scene/World.hpp"

#include <SDL2/SDL.h>
#include <algorithm>
#include <chrono>
#include <fcntl.h>
#include <fmt/format.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

extern char** environ;

using namespace Corvanne;

namespace {

constexpr double FrameLimit = 0.001; // seconds of the engine's own work
constexpr double StartLimit = 1.5;   // times as late as a bare window

double Now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

// Takes a copy, so the caller's order remains. The list must not be empty; for an even count this
// is the upper of the two middle values, such as the seventh of twelve.
double Median(std::vector<double> values)
{
    std::ranges::sort(values);
    return values[values.size() / 2];
}

// Used by the child that shows the first picture and by the frame measurement, so both run the
// engine with the same settings.
void Start(const char* folder)
{
    Application::Start(
        {.FirstPicture = "Art/UI/splash.svg", .Width = 540, .Height = 960, .Offscreen = true, .DataFolder = folder});
    Renderer::DrawUnseen();
    World::Add(Node::Create("Camera")).Add<Camera>();
}

// ---- The first picture. The parent starts this program again and waits until it says that it has shown one.

void SayShown()
{
    // Written directly, without a buffer, so the parent gets the byte at once. It takes whichever
    // byte comes first as the signal, so nothing else may go to the standard output before this.
    if (write(STDOUT_FILENO, "!", 1) != 1)
        std::abort();
}

int ShowBareWindow()
{
    // SDL picks its video driver in SDL_Init, so the variable has to be set before.
    SDL_setenv("SDL_VIDEODRIVER", "offscreen", 1);
    SDL_Init(SDL_INIT_VIDEO);
    auto window = SDL_CreateWindow("", 0, 0, 540, 960, 0);
    auto renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
    auto texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, 64, 64);
    // One small texture is uploaded and drawn, so that the baseline includes a working renderer
    // and not just an open window.
    std::vector<std::uint32_t> pixels(64 * 64, 0xff3080ff);
    SDL_UpdateTexture(texture, nullptr, pixels.data(), 64 * 4);
    SDL_RenderCopy(renderer, texture, nullptr, nullptr);
    SDL_RenderPresent(renderer);
    SayShown();
    return 0;
}

int ShowFirstPicture(const char* folder)
{
    Start(folder);
    auto& canvas = World::Add(Node::Create("Canvas"));
    canvas.Add<Canvas>();
    auto& splash = canvas.AddChild("Splash");
    splash.Rect().Size = {1080, 2340};
    splash.Add<Image>().Sprite = "Art/UI/splash.svg";
    // One frame is enough to draw the splash. The signal comes before Stop, so shutting down isn't
    // counted.
    Application::Frame();
    SayShown();
    Application::Stop();
    return 0;
}

// Starts the program in the given mode and returns the seconds until its first byte arrives
// through a pipe. Throws if the child can't be started or ends without a byte.
double TimeToPicture(const char* program, const char* what, const char* folder)
{
    int ends[2];
    if (pipe(ends) != 0)
        throw std::runtime_error("No pipe can be opened");
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    // In the child the pipe's writing end becomes the standard output, to which SayShown writes.
    posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
    posix_spawn_file_actions_addclose(&actions, ends[0]);
    const char* arguments[] = {program, what, folder, nullptr};
    // The clock starts before the spawn, so loading the program and its libraries is part of the
    // time.
    double start = Now();
    pid_t child = 0;
    int failure = posix_spawn(&child, program, &actions, nullptr, const_cast<char**>(arguments), environ);
    // The parent has to give up its own writing end before it reads. Otherwise a child that dies
    // silently would never produce an end of file, and the read would wait for good.
    close(ends[1]);
    char shown = 0;
    bool wasShown = failure == 0 && read(ends[0], &shown, 1) == 1;
    double time = Now() - start;
    close(ends[0]);
    // Waiting for the child's end, after the time was taken, keeps its shutdown from disturbing
    // the next measurement.
    waitpid(child, nullptr, 0);
    posix_spawn_file_actions_destroy(&actions);
    if (!wasShown)
        throw std::runtime_error(fmt::format("{} showed nothing", what));
    return time;
}

// ---- A full screen: 300 sprites, 60 texts, 20 tweens

void FillScreen()
{
    constexpr const char* pictures[] = {"Art/UI/coin.svg", "Art/UI/heart.svg", "Art/UI/star.svg", "Art/UI/gift.svg",
                                        "Art/UI/clock.svg"};
    auto& board = World::Add(Node::Create("Board"));
    // 18 tiles to a row make 17 rows, the last of them incomplete. The step of 0.3 is less than
    // the size of 0.5, so neighbours overlap.
    for (int i = 0; i < 300; ++i) {
        auto& node = board.AddChild("Tile");
        node.SetLocalPosition(
            Vector3(-2.5f + 0.3f * static_cast<float>(i % 18), -4.5f + 0.5f * static_cast<float>(i / 18)));
        auto& sprite = node.Add<SpriteRenderer>();
        sprite.Sprite = pictures[i % 5];
        sprite.Size = {0.5f, 0.5f};
        sprite.SortingOrder = i % 3;
        // Every 15th tile turns, 20 in all. Each gets 20 turns with delays of 0, 10, 20 up to 190,
        // so there is motion throughout the measurement.
        if (i % 15 == 0)
            for (int round = 0; round < 20; ++round)
                Tweens::RotateBy(node, 360, 10).Delay(10.f * static_cast<float>(round));
    }
    auto& canvas = World::Add(Node::Create("Canvas"));
    canvas.Add<Canvas>();
    for (int i = 0; i < 60; ++i) {
        auto& node = canvas.AddChild("Text");
        node.Rect().Position = {-400 + 200 * static_cast<float>(i % 5), -800 + 140 * static_cast<float>(i / 5)};
        node.Rect().Size = {200, 60};
        // Each label has a text of its own, from "Level 100" to "Level 159", so none can share
        // another's layout.
        node.Add<Label>().Text = fmt::format("Level {}", 100 + i);
    }
}

// Returns the median processor time of a frame in seconds, without the share that the driver took.
// Start must have run before.
double MeasureFrame()
{
    FillScreen();
    std::vector<double> own;
    for (int i = 0; i < 600; ++i) {
        double start = ProcessorTime();
        // The fixed step moves the tweens equally far on any machine; 600 frames are 10 seconds of
        // game time.
        Application::Frame(1.0 / 60);
        // The first 100 frames are left out as warm-up, which leaves 500.
        if (i >= 100)
            own.push_back(ProcessorTime() - start - Renderer::LastFrame().driver);
    }
    return Median(own);
}

Task<int> Inner(int value) { co_return value; }

Task<> Flow(int& sum) { sum += co_await Inner(1); }

// Returns the seconds for one flow. Each round runs two of them, Flow and the Inner it awaits,
// hence the division by 2.
double MeasureFlow()
{
    constexpr int count = 1'000'000;
    int sum = 0;
    double start = Now();
    for (int i = 0; i < count; ++i)
        Detach(Flow(sum));
    if (sum != count)
        throw std::logic_error("A flow did not end");
    return (Now() - start) / count / 2;
}

// Hands isGood back, so that the caller can print a line and collect the verdict in one step.
bool Report(std::string_view what, std::string_view value, bool isGood)
{
    fmt::print("{:<44} {:>12}{}\n", what, value, isGood ? "" : "   TOO MUCH");
    return isGood;
}

int Measure(const char* program)
{
    // An array and not a pointer to a literal, because mkdtemp writes the final name into it.
    char folder[] = "/tmp/engine-benchmark-XXXXXX";
    if (!mkdtemp(folder))
        throw std::runtime_error("No folder can be made in /tmp");
    std::vector<double> bare, full;
    // The two kinds take turns, so a change in the machine's load strikes both alike. This happens
    // before the engine starts in this process, whose work would disturb the times.
    for (int i = 0; i < 12; ++i) {
        bare.push_back(TimeToPicture(program, "--bare", folder));
        full.push_back(TimeToPicture(program, "--first", folder));
    }
    double ratio = Median(full) / Median(bare);
    Start(folder);
    double frame = MeasureFrame();
    double flow = MeasureFlow();
    // The engine uses the folder for its data, so it is stopped before the folder is removed.
    Application::Stop();
    std::filesystem::remove_all(folder);

    bool good =
        Report("Frame: 300 sprites, 60 texts, 20 tweens", fmt::format("{:.3f} ms", frame * 1000), frame < FrameLimit);
    // Printed for information; this line and the next have no limit.
    Report("Flow, started and finished", fmt::format("{:.0f} ns", flow * 1e9), true);
    Report("First picture of a bare window", fmt::format("{:.0f} ms", Median(bare) * 1000), true);
    // The operator &= evaluates Report even if the frame was already too slow, so its line is
    // printed in any case.
    good &= Report("First picture of the engine", fmt::format("{:.0f} ms, {:.2f} x", Median(full) * 1000, ratio),
                   ratio < StartLimit);
    return good ? 0 : 1;
}

} // namespace

int main(int count, char** arguments)
{
    // The modes for children are recognised only with a further argument, the folder, which is why
    // the bare window is passed one too.
    std::string_view what = count > 2 ? arguments[1] : "";
    if (what == "--bare")
        return ShowBareWindow();
    if (what == "--first")
        return ShowFirstPicture(arguments[2]);
    // This path leads to the running program whatever the working directory is, so the children
    // are the same build.
    return Measure("/proc/self/exe");
}

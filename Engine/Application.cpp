/*
 * Starts, paces and ends the program, and keeps what the rest of it asks about: focus, pause,
 * link, device and folders. Start opens the renderer, preferences and world in that order and
 * hooks canvas fitting into the frame phases; Run then repeats Frame until Quit sets a flag.
 * Window events arrive through Handle, which turns them into the same SetFocus, SetPaused and Quit
 * calls that tests may make. What is shared lies in one state object that outlasts Stop and is
 * replaced by Reset.
 */
#include "Engine/Application.hpp"

#include "Engine/Assets/Assets.hpp"
#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/FrameRate.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Log.hpp"
#include "Engine/Motion/Tween.hpp"
#include "Engine/Preferences.hpp"
#include "Engine/Reminder.hpp"
#include "Engine/Render/Canvas.hpp"
#include "Engine/Render/GuiPass.hpp"
#include "Engine/Render/Renderer.hpp"
#include "Engine/Render/Textures.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Screen.hpp"
#include "Engine/Sound/AudioOutput.hpp"
#include "Engine/Text/Font.hpp"
#include "Engine/Time.hpp"
#include "Engine/Widgets/Layout.hpp"
#include "Utilities/MemberTable.hpp"
#include "Utilities/Random.hpp"

#include <SDL2/SDL.h>
#include <chrono>
#include <csignal>
#include <cstdlib>
#include <fstream>
#include <memory>
#include <thread>

namespace Corvanne {

namespace {

struct ApplicationState {
    std::filesystem::path dataFolder;
    Property<bool> focus{true};
    Property<bool> paused;
    Property<std::string> link;
    Subject<> resting;
    Subject<> quitting;
    bool isQuitting = false;
    // False until Start has opened a display, so addresses, alerts and reminders go no further
    // than the log before that and in offscreen runs.
    bool hasDisplay = false;
    Disposables layout;
    PlatformKind platform = PlatformKind::Android;
    std::string deviceModel, system; // empty until somebody asks
    std::unique_ptr<Reminder> reminder;
};

// Held by pointer so that Reset can swap the whole state at once. References handed out earlier,
// such as those from Focus() or Link(), end with the old state.
std::unique_ptr<ApplicationState>& TheApplication()
{
    static auto state = std::make_unique<ApplicationState>();
    return state;
}

// An empty XDG_DATA_HOME counts as unset. Without HOME as well, the folder is relative to the
// working directory.
std::filesystem::path DefaultDataFolder()
{
    if (auto folder = std::getenv("XDG_DATA_HOME"); folder && *folder)
        return std::filesystem::path(folder) / Application::ProductName();
    auto home = std::getenv("HOME");
    return std::filesystem::path(home ? home : ".") / ".local/share" / Application::ProductName();
}

// Gives what follows the beginning in the first line that has anything after it, so blank lines
// are passed over. A file that can't be read gives an empty text.
std::string FirstLine(const char* path, std::string_view beginning = {})
{
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);)
        if (line.starts_with(beginning) && line.size() > beginning.size())
            return line.substr(beginning.size());
    return {};
}

// Quitting and the two app events end here. Window events change focus or pause and still go on to
// the renderer and the event system.
void Handle(const SDL_Event& event)
{
    switch (event.type) {
    case SDL_QUIT:
        return Application::Quit();
    case SDL_APP_WILLENTERBACKGROUND:
        return Application::SetPaused(true);
    case SDL_APP_DIDENTERFOREGROUND:
        return Application::SetPaused(false);
    case SDL_WINDOWEVENT:
        switch (event.window.event) {
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            Application::SetFocus(true);
            break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            Application::SetFocus(false);
            break;
        case SDL_WINDOWEVENT_MINIMIZED:
            Application::SetPaused(true);
            break;
        case SDL_WINDOWEVENT_RESTORED:
            Application::SetPaused(false);
            break;
        }
        break;
    }
    Renderer::Handle(event);
    EventSystem::Take(event);
}

void HandleEvents()
{
    for (SDL_Event event; SDL_PollEvent(&event);)
        Handle(event);
}

} // namespace

void Application::Start(const ApplicationOptions& options)
{
    if (!options.DataFolder.empty())
        SetDataFolder(options.DataFolder);
    MainThread::Claim();
    // Some desktops leave it to all that they start that nobody hears how a process has ended.
    std::signal(SIGCHLD, SIG_DFL);
    Utilities::BuildTables();
    if (options.SteppedTime)
        Time::UseSteppedClock();
    Screen::SetProportions(options.Narrowest, options.Broadest);
    Renderer::Start({.title = options.Title,
                     .width = options.Width,
                     .height = options.Height,
                     .shape = options.Shape,
                     .firstPicture = options.FirstPicture,
                     .offscreen = options.Offscreen,
                     .inBackground = !options.SteppedTime});
    TheApplication()->hasDisplay = !options.Offscreen;
    // The data folder has to be settled by now, since the preferences are read from it.
    Preferences::Open(DataFolder() / "Preferences.json");
    World::Start();
    // Canvases are fitted before anybody lays out or measures what is on them.
    auto& layout = TheApplication()->layout;
    // These subscriptions are kept in the state so that Stop can end them before it clears the
    // world.
    layout += Screen::SizeChanged().SubscribeChanges([](auto&) { Canvas::FitAll(); });
    layout += FrameLoop::Every(FramePhase::Start, Canvas::FitAll);
    layout += FrameLoop::Every(FramePhase::LateUpdate, [] {
        Canvas::FitAll();
        Layout::RebuildAll();
    });
    layout += FrameLoop::Every(FramePhase::EndOfFrame, Canvas::FitAll);
}

// Leaves the state object in place: IsQuitting, the data folder and the device names keep their
// values until Reset.
void Application::Stop()
{
    TheApplication()->reminder.reset();
    TheApplication()->layout.Clear();
    World::Clear();
    EventSystem::Reset();
    FlowRegistry::DestroyAll();
    Tweens::Reset();
    FrameLoop::Reset();
    AudioOutput::Close();
    Renderer::Stop();
    Font::CloseAll();
}

// Input is dispatched before the phases run, so they work with this frame's events, and drawing
// comes last, so it shows what they have changed.
void Application::Frame(double seconds)
{
    HandleEvents();
    EventSystem::Dispatch();
    FrameLoop::RunFrame(seconds);
    GuiPass::Run();
    Renderer::DrawFrame();
}

void Application::Run()
{
    using Clock = std::chrono::steady_clock;
    Frame(0);
    Textures::WarmUp();
    // Taken after the first frame and the warm-up, so the time they cost isn't counted into the
    // next frame.
    auto last = Clock::now();
    while (!IsQuitting()) {
        // Out of sight the game stands still and costs nothing.
        if (Paused()) {
            // With a null event SDL leaves what it finds in the queue for HandleEvents. An event
            // ends the wait early; otherwise it lasts 1000 ms, which sets the pace of Resting.
            SDL_WaitEventTimeout(nullptr, 1000);
            HandleEvents();
            Resting().Publish();
            // Without this the first frame after a pause would be as long as the pause.
            last = Clock::now();
            continue;
        }
        auto now = Clock::now();
        Frame(std::chrono::duration<double>(now - last).count());
        last = now;
        // The display sets the pace where it is waited for. Some drivers only promise to wait, and would draw without
        // end.
        bool isPaced = Renderer::WaitsForDisplay() && FrameRate::ShortestFrame() <= 1.0 / FrameRate::Default;
        // Where the display sets the pace, the sleep covers just three quarters of the frame, 12
        // ms of 16, and the wait for the display does the rest. A frame longer than the default
        // one is slept out in full, because the display would come back too early.
        std::chrono::duration<double> shortest(FrameRate::ShortestFrame() * (isPaced ? 0.75 : 1));
        // Counted from the start of the frame, so the time spent on playing and drawing is part of
        // it. A frame that took longer doesn't sleep.
        std::this_thread::sleep_until(now + std::chrono::duration_cast<Clock::duration>(shortest));
    }
}

// Read once and kept. "1.8.0-42" gives "1.8.0", a text without a dash stays whole, and without the
// file or the entry it is "1.0".
std::string Application::Version()
{
    static const std::string version = [] {
        auto info = Assets::Exists("BuildInfo.json") ? Assets::Json("BuildInfo.json") : Utilities::Json::object();
        std::string text = info.value("VERSION", "1.0");
        return text.substr(0, text.find('-'));
    }();
    return version;
}

PlatformKind Application::Platform() { return TheApplication()->platform; }
void Application::SetPlatform(PlatformKind platform) { TheApplication()->platform = platform; }

std::string Application::DeviceModel()
{
    auto& model = TheApplication()->deviceModel;
    // A name from SetDevice wins, because the file is read only while the name is empty. The
    // fallback "Desktop" isn't stored.
    if (model.empty())
        model = FirstLine("/sys/class/dmi/id/product_name");
    return model.empty() ? "Desktop" : model;
}

std::string Application::SystemDescription()
{
    auto& system = TheApplication()->system;
    if (system.empty()) {
        system = FirstLine("/etc/os-release", "PRETTY_NAME=");
        // The value in os-release may stand in quotes, which don't belong to the name.
        std::erase(system, '"');
    }
    return system.empty() ? SDL_GetPlatform() : system;
}

void Application::SetDevice(std::string model, std::string system)
{
    TheApplication()->deviceModel = std::move(model);
    TheApplication()->system = std::move(system);
}

// Needs open preferences, where the id is stored once made. It joins four numbers, padded to at
// least eight hex digits so that small ones keep their zeros: 255 becomes 000000ff.
std::string Application::DeviceId()
{
    auto id = Preferences::GetText("DeviceId");
    if (id.empty()) {
        auto random = Utilities::Random::Fresh();
        for (int i = 0; i < 4; ++i)
            id += fmt::format("{:08x}", random.Next());
        Preferences::SetText("DeviceId", id);
    }
    return id;
}

void Application::OpenAddress(const std::string& address)
{
    if (!TheApplication()->hasDisplay)
        Log::Info("Opens " + address);
    else if (SDL_OpenURL(address.c_str()) != 0)
        Log::Warning(fmt::format("{} can't be opened: {}", address, SDL_GetError()));
}

void Application::Alert(const std::string& message)
{
    // SDL returns 0 once the box has been shown and closed, so any other value is a failure.
    if (!TheApplication()->hasDisplay)
        Log::Info("Alerts: " + message);
    else if (SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, ProductName().c_str(), message.c_str(), Renderer::Window()))
        Log::Warning(fmt::format("\"{}\" can't be shown: {}", message, SDL_GetError()));
}

void Application::Notify(const std::string& title, const std::string& text, std::function<void()> opened)
{
    Log::Info(fmt::format("Reminds: {} {}", title, text));
    if (!TheApplication()->hasDisplay)
        return;
    // Only the newest waits for a click.
    TheApplication()->reminder = std::make_unique<Reminder>(title, text, [opened = std::move(opened)] {
        opened();
        ComeToFront(); // last, so that whoever hears of the player's return knows why
    });
}

std::string Application::Clipboard()
{
    // SDL allocates the text and wants it back through SDL_free, which happens after the return
    // value has been copied from it.
    std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), &SDL_free);
    return text ? text.get() : "";
}

void Application::SetClipboard(const std::string& text)
{
    if (SDL_SetClipboardText(text.c_str()) != 0)
        Log::Warning(fmt::format("The text can't be copied: {}", SDL_GetError()));
}

std::filesystem::path Application::DataFolder()
{
    // The default is worked out at the first question and kept, so later changes to the
    // environment have no effect until Reset.
    auto& folder = TheApplication()->dataFolder;
    if (folder.empty())
        folder = DefaultDataFolder();
    return folder;
}

void Application::SetDataFolder(std::filesystem::path folder) { TheApplication()->dataFolder = std::move(folder); }

const Property<std::string>& Application::Link() { return TheApplication()->link; }
void Application::OpenLink(const std::string& link) { TheApplication()->link.SetAndNotify(link); }

const Property<bool>& Application::Focus() { return TheApplication()->focus; }
const Property<bool>& Application::Paused() { return TheApplication()->paused; }
void Application::SetFocus(bool focus) { TheApplication()->focus = focus; }
void Application::SetPaused(bool paused)
{
    // The sound is told before the property changes, so whoever reacts to the property finds it
    // already switched.
    AudioOutput::SetPaused(paused);
    TheApplication()->paused = paused;
}

Subject<>& Application::Resting() { return TheApplication()->resting; }
Subject<>& Application::Quitting() { return TheApplication()->quitting; }
bool Application::IsQuitting() { return TheApplication()->isQuitting; }

void Application::Quit()
{
    // The flag is set before subscribers are told, so they see IsQuitting as true, and a second
    // Quit, even from one of them, tells nobody again.
    if (!std::exchange(TheApplication()->isQuitting, true))
        TheApplication()->quitting.Publish();
}

void Application::Reset()
{
    // The pause of the sound lies outside the state object and has to be undone separately.
    AudioOutput::SetPaused(false);
    TheApplication() = std::make_unique<ApplicationState>();
}

} // namespace Corvanne

/*
 * Reads a walk line by line, looks up the first word among the registered commands and runs that
 * command as a flow, one Application::Frame after another, until it finishes, fails or the game
 * quits. Commands, targets and Play share the single Walk behind TheWalk. Targets turn words into
 * a place on the screen for touches, while keys and text go through SDL's event queue. A restart
 * replaces the process by execv, so the Walk is lost and only the command line, the environment
 * and the files on disk carry over.
 */
#include "Engine/Walk/Walkthrough.hpp"

#include "Engine/Application.hpp"
#include "Engine/Flows/Aside.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Log.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Render/CanvasGroup.hpp"
#include "Engine/Render/GuiPass.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Render/Renderer.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Screen.hpp"
#include "Engine/SentLog.hpp"
#include "Engine/Time.hpp"
#include "Engine/Walk/TextCheck.hpp"
#include "Engine/Web.hpp"
#include "Utilities/JsonReader.hpp"
#include "Utilities/SafeFile.hpp"

#include <SDL2/SDL.h>
#include <chrono>
#include <fmt/format.h>
#include <fstream>
#include <mutex>
#include <sstream>
#include <system_error>
#include <unistd.h>

namespace Corvanne {

namespace {

constexpr double DefaultPatience = 10; // seconds for wait-for
constexpr double DragSeconds = 0.25;
constexpr double TapSeconds = 0.06;
constexpr auto PlayedTime = "PIMBREL_WALK_PLAYED"; // in the environment, which a new start takes over
constexpr int FramesBetweenLooks = 20;             // at the texts

struct Walk {
    std::map<std::string, Walkthrough::Command> commands;
    std::map<std::string, Walkthrough::Target> targets;
    std::filesystem::path folder;
    // Where hold and move last put finger 0; release lifts it there.
    Vector2 finger;
    double frame = 1 / 60.0;
    // The line being played, counted from 1. StartAgain goes back to it, start-again to the one
    // after it.
    int line = 0;
    std::map<std::filesystem::path, std::string> files; // as they were when the walk was asked to remember them
    std::vector<std::string> complaints;                // of the log since then
    // Guards complaints, since a message may be logged on another thread than the one that plays.
    std::mutex complaintsAccess;
    Subscription log;
    TextCheck texts;
    int frames = 0;
    // In seconds, without the time spent waiting; expect-smooth sets it back to 0.
    double slowestFrame = 0;
    bool outlivesQuitting = false;
};

// Built on first use, so AddCommand and AddTarget can be called before Play.
Walk& TheWalk()
{
    static Walk walk;
    return walk;
}

using Words = Walkthrough::Words;

std::string Join(const Words& words, std::size_t from = 0)
{
    std::string text;
    for (auto i = from; i < words.size(); ++i)
        text += (text.empty() ? "" : " ") + words[i];
    return text;
}

// A missing word gives the default. A word that is no number makes stod throw, which fails the
// line.
double Number(const Words& words, std::size_t index, double otherwise)
{
    return index < words.size() ? std::stod(words[index]) : otherwise;
}

// Keys and text come as the window system sends them, so that the debug windows hear them, too.
void PutKey(SDL_Keycode key, bool down, bool withControl)
{
    SDL_Event event{};
    event.type = down ? SDL_KEYDOWN : SDL_KEYUP;
    event.key.state = down ? SDL_PRESSED : SDL_RELEASED;
    event.key.keysym = {SDL_GetScancodeFromKey(key), key, static_cast<Uint16>(withControl ? KMOD_LCTRL : KMOD_NONE), 0};
    SDL_PushEvent(&event);
}

// Turns "ctrl+v" into Ctrl down, V down, V up, Ctrl up, the order in which a keyboard sends them.
// The events only wait in SDL's queue, so the caller has to let frames go by before it looks for
// an effect.
void PressKey(std::string name)
{
    bool withControl = name.starts_with("ctrl+");
    if (withControl)
        name.erase(0, 5);
    auto key = name == "back" ? SDLK_ESCAPE : SDL_GetKeyFromName(name.c_str());
    if (key == SDLK_UNKNOWN)
        throw std::runtime_error("there is no key " + name);
    if (withControl)
        PutKey(SDLK_LCTRL, true, true);
    PutKey(key, true, withControl);
    PutKey(key, false, withControl);
    if (withControl)
        PutKey(SDLK_LCTRL, false, false);
}

void EnterText(const std::string& text)
{
    for (std::size_t i = 0; i < text.size();) {
        auto end = i + 1;
        // Bytes of the form 10xxxxxx continue a character, so "é" (C3 A9) goes out as one event of
        // two bytes. Split between two events, neither half would be valid UTF-8.
        while (end < text.size() && (text[end] & 0xc0) == 0x80)
            ++end;
        // Zeroed, because copy adds no terminator of its own.
        SDL_Event event{};
        event.type = SDL_TEXTINPUT;
        text.copy(event.text.text, end - i, i);
        SDL_PushEvent(&event);
        i = end;
    }
}

// Looks for the name before it checks the deadline, so one that appears in the last frame still
// counts. The deadline is in unscaled time and therefore also comes when game time stands still.
Task<> WaitForName(std::string name, double patience)
{
    auto end = Time::UnscaledNow() + patience;
    while (!World::FindActive(name)) {
        if (Time::UnscaledNow() > end)
            throw std::runtime_error(fmt::format("{} did not appear within {} seconds", name, patience));
        co_await NextFrame();
    }
}

// All that the game keeps, but for the settings of the debug windows: they may well change while somebody looks around.
std::map<std::filesystem::path, std::string> KeptFiles()
{
    Aside::Finish(); // what is being saved right now
    std::map<std::filesystem::path, std::string> files;
    for (auto& entry : std::filesystem::recursive_directory_iterator(Application::DataFolder()))
        if (entry.is_regular_file() && entry.path().filename() != "Preferences.json")
            files[entry.path()] = Utilities::SafeFile::Read(entry.path()).value_or("");
    return files;
}

// Starts a new record, replacing an earlier one. KeptFiles has to run before the lock is taken: it
// waits for background work, and a message logged there would need the same mutex if a listener of
// an earlier call is still in place.
void Remember()
{
    auto& walk = TheWalk();
    walk.files = KeptFiles();
    std::lock_guard lock(walk.complaintsAccess);
    walk.complaints.clear();
    walk.log = Log::Listen([&walk](LogKind kind, const std::string& message) {
        std::lock_guard lock(walk.complaintsAccess);
        if (kind != LogKind::Info)
            walk.complaints.push_back(message);
    });
}

// Drops one top-level member ahead of a comparison. Text that is no JSON object, or lacks the
// member, comes back as it was; parse is told not to throw, so a broken file is compared as plain
// text.
std::string Without(const std::string& member, const std::string& content)
{
    auto json = member.empty() ? Utilities::Json() : Utilities::Json::parse(content, nullptr, false);
    return json.is_object() && json.erase(member) > 0 ? json.dump() : content;
}

// Compares the files on disk with those of the last Remember in this process. Without one, as
// after a restart, the remembered list is empty and each kept file counts as new.
void ExpectUnchanged(const std::string& leftOut)
{
    auto& walk = TheWalk();
    auto files = KeptFiles();
    // A file that has gone gets an empty entry from files[file], so it differs from the content it
    // had.
    for (auto& [file, content] : walk.files)
        if (Without(leftOut, files[file]) != Without(leftOut, content))
            throw std::runtime_error(file.string() + " has changed");
    for (auto& [file, content] : files)
        if (!walk.files.contains(file))
            throw std::runtime_error(file.string() + " is new");
    std::lock_guard lock(walk.complaintsAccess);
    if (!walk.complaints.empty())
        throw std::runtime_error("the log says: " + walk.complaints.front());
}

// Nothing is saved or closed: as if the system had killed the game and the player had started it again, maybe without
// one of its options.
[[noreturn]] void StartFrom(int line, std::string_view leftOut = {})
{
    std::ifstream file("/proc/self/cmdline");
    std::vector<std::string> words;
    for (std::string word; std::getline(file, word, '\0');)
        if (word != leftOut)
            words.push_back(word);
    // The command line may already hold --from pairs of earlier restarts; the new pair goes behind
    // them.
    words.insert(words.end(), {"--from", std::to_string(line)});
    std::vector<char*> arguments;
    // These pointers lead into words, which must not change from here until execv.
    for (auto& word : words)
        arguments.push_back(word.data());
    arguments.push_back(nullptr);
    Aside::Finish(); // how long the disk takes is not the walk's to try
    execv("/proc/self/exe", arguments.data());
    // Reached only if execv failed, as otherwise the new program has taken over.
    throw std::system_error(errno, std::generic_category(), "the game does not start again");
}

bool IsThere(const Words& words)
{
    return words.at(1) == "gui" ? GuiPass::Find(Join(words, 2)).has_value() : World::FindActive(words[1]) != nullptr;
}

// try_emplace keeps what is already there, so a command that a game added before Play wins over
// the built-in one of the same name. The flows take their words by value, because they go on after
// the call that made them has returned.
void AddOwnCommands(Walk& walk)
{
    auto add = [&](const char* name, Walkthrough::Command command) {
        walk.commands.try_emplace(name, std::move(command));
    };
    for (auto forTheStart : {"needs", "as-shipped"}) // Tools/walk has read them
        add(forTheStart, [](Words) -> Task<> { co_return; });
    add("wait", [](Words words) -> Task<> { co_await Delay(Number(words, 1, 1), {}, DelayKind::Unscaled); });
    add("wait-for", [](Words words) { return WaitForName(words.at(1), Number(words, 2, DefaultPatience)); });
    add("expect", [](Words words) -> Task<> {
        if (!IsThere(words))
            throw std::runtime_error("it isn't there");
        co_return;
    });
    add("expect-not", [](Words words) -> Task<> {
        if (IsThere(words))
            throw std::runtime_error("it is there");
        co_return;
    });
    add("tap",
        [](Words words) -> Task<> { co_await Walkthrough::Tap(Walkthrough::Find({words.begin() + 1, words.end()})); });
    add("drag", [](Words words) -> Task<> {
        // The first "to" splits the line: "drag cell 1,2 to cell 3,4" gives the targets "cell 1,2"
        // and "cell 3,4".
        auto to = std::ranges::find(words, "to");
        if (to == words.end())
            throw std::runtime_error("expected: drag TARGET to TARGET");
        co_await Walkthrough::Drag(Walkthrough::Find({words.begin() + 1, to}),
                                   Walkthrough::Find({to + 1, words.end()}));
    });
    add("hold", [](Words words) -> Task<> {
        TheWalk().finger = Walkthrough::Find({words.begin() + 1, words.end()});
        EventSystem::Touch(TouchKind::Down, 0, TheWalk().finger);
        co_await NextFrame();
    });
    add("move", [](Words words) -> Task<> {
        TheWalk().finger = Walkthrough::Find({words.begin() + 1, words.end()});
        EventSystem::Touch(TouchKind::Move, 0, TheWalk().finger);
        co_await NextFrame();
    });
    add("release", [](Words) -> Task<> {
        EventSystem::Touch(TouchKind::Up, 0, TheWalk().finger);
        co_await NextFrame();
    });
    add("right-tap", [](Words words) -> Task<> {
        co_await Walkthrough::Tap(Walkthrough::Find({words.begin() + 1, words.end()}), EventSystem::RightButton);
    });
    add("key", [](Words words) -> Task<> {
        PressKey(words.at(1));
        co_await NextFrame();
        co_await NextFrame();
    });
    add("type", [](Words words) -> Task<> {
        EnterText(Join(words, 1));
        co_await NextFrame();
        co_await NextFrame();
    });
    add("focus", [](Words words) -> Task<> {
        Application::SetFocus(words.at(1) == "on");
        co_await NextFrame();
    });
    add("open-link", [](Words words) -> Task<> {
        Application::OpenLink(words.at(1));
        co_return;
    });
    add("online", [](Words words) -> Task<> {
        // Web::IsReachable asks this function, so the walk can play offline whatever the machine's
        // network does.
        Web::IsDeviceOnline = [isOnline = words.at(1) == "on"] { return isOnline; };
        co_return;
    });
    add("write", [](Words words) -> Task<> {
        Utilities::SafeFile::Write(Application::DataFolder() / words.at(1), Join(words, 2));
        co_return;
    });
    add("unfold", [](Words) -> Task<> {
        // Each tap opens the first fold that is still closed, which may bring up others inside it.
        // The search starts anew until none is left.
        while (auto fold = GuiPass::Find("▶"))
            co_await Walkthrough::Tap(*fold);
    });
    add("expect-gui-fits", [](Words) -> Task<> {
        if (auto window = GuiPass::FindTooBroad(); !window.empty())
            throw std::runtime_error("the debug window " + window + " is too narrow for what it shows");
        co_return;
    });
    add("expect-texts-fit", [](Words) -> Task<> {
        auto& texts = TheWalk().texts;
        texts.Look();
        if (!texts.Found().empty())
            throw std::runtime_error(
                fmt::format("{} texts don't, such as {}", texts.Found().size(), *texts.Found().begin()));
        co_return;
    });
    add("remember", [](Words) -> Task<> {
        Remember();
        co_return;
    });
    add("expect-unchanged", [](Words words) -> Task<> {
        ExpectUnchanged(words.size() > 2 ? words[2] : "");
        co_return;
    });
    add("expect-smooth", [](Words words) -> Task<> {
        // Set back to 0 before the check, so the next expect-smooth judges only later frames. A
        // slowest frame of 0.025 s is compared as 25 ms.
        auto slowest = std::exchange(TheWalk().slowestFrame, 0) * 1000;
        if (slowest > Number(words, 1, 0))
            throw std::runtime_error(fmt::format("a frame took {:.0f} ms", slowest));
        co_return;
    });
    add("advance", [](Words words) -> Task<> {
        // Runs no frame. With a stepped clock, 86400 moves SinceStart and UtcNow by a whole day,
        // while game time gains no more than MaximumStep times the scale.
        Time::Advance(Number(words, 1, 0));
        co_return;
    });
    add("expect-sent", [](Words words) -> Task<> {
        std::istringstream sent(SentLog::Lines());
        auto isIn = [](const std::string& line) {
            return [&line](const std::string& word) { return line.contains(word); };
        };
        for (std::string line; std::getline(sent, line);)
            if (std::all_of(words.begin() + 1, words.end(), isIn(line)))
                co_return;
        throw std::runtime_error("nothing of that kind has left the game");
    });
    add("shot", [](Words words) -> Task<> {
        std::filesystem::path path = words.at(1);
        Screen::Shot(path.is_absolute() ? path : TheWalk().folder / path);
        co_await NextFrame();
    });
    add("start-again", [](Words words) -> Task<> {
        // StartFrom doesn't return; the co_return below it is what makes the lambda a coroutine.
        // Unlike StartAgain this goes on with the next line and leaves PlayedTime as it is.
        StartFrom(TheWalk().line + 1, words.size() > 1 ? words.back() : "");
        co_return;
    });
    add("expect-quit", [](Words) -> Task<> {
        if (!Application::IsQuitting())
            throw std::runtime_error("the game goes on");
        co_return;
    });
    add("frames-of", [](Words words) -> Task<> {
        TheWalk().frame = Number(words, 1, 1 / 60.0);
        co_return;
    });
    add("insets", [](Words words) -> Task<> {
        // On a screen of 1080 x 1920, "insets 0 5 0 3" covers 96 pixels at the bottom and 57.6 at
        // the top.
        auto part = [&](std::size_t side) { return static_cast<float>(Number(words, side, 0)) / 100; };
        auto size = Screen::Size();
        Screen::SetInsets(part(1) * size.x, part(2) * size.y, part(3) * size.x, part(4) * size.y);
        co_return;
    });
    add("resize", [](Words words) -> Task<> {
        int width = 0, height = 0;
        if (std::sscanf(words.at(1).c_str(), "%dx%d", &width, &height) != 2)
            throw std::runtime_error("expected: resize WIDTHxHEIGHT");
        SDL_SetWindowSize(Renderer::Window(), width, height);
        co_await NextFrame();
        co_await NextFrame();
    });
    add("text", [](Words words) -> Task<> {
        // The third word is the "has" of the line, so the expected text begins with the fourth.
        Walkthrough::ExpectText(words.at(1), Join(words, 3));
        co_return;
    });
}

void AddOwnTargets(Walk& walk)
{
    walk.targets.try_emplace("gui", [](const Words& words) {
        auto label = Join(words, 1);
        auto place = GuiPass::Find(label);
        // Throws rather than answering nothing, or Find would go on and look for a node named gui.
        if (!place)
            throw std::runtime_error("no debug window shows " + label);
        return place;
    });
    walk.targets.try_emplace("point", [](const Words& words) -> std::optional<Vector2> {
        float x = 0, y = 0;
        if (words.size() != 2 || std::sscanf(words[1].c_str(), "%f,%f", &x, &y) != 2)
            throw std::runtime_error("expected: point X,Y");
        auto size = Screen::Size();
        // On a screen of 540 x 960 the scale is 0.5, so "point 100,-200" is at 270 + 50 = 320
        // across and 480 - 100 = 380 in height.
        auto scale = size.x / 1080;
        return Vector2{size.x / 2 + x * scale, size.y / 2 + y * scale};
    });
}

} // namespace

void Walkthrough::AddCommand(std::string name, Command command)
{
    TheWalk().commands[std::move(name)] = std::move(command);
}

void Walkthrough::AddTarget(std::string name, Target target) { TheWalk().targets[std::move(name)] = std::move(target); }

Vector2 Walkthrough::MiddleOf(const Node& node)
{
    auto camera = Camera::For(node);
    if (!camera)
        throw std::runtime_error(node.Path() + " is seen by no camera");
    if (!node.HasRect())
        return camera->WorldToScreen(node.WorldPosition());
    // Corners 0 and 2 lie opposite each other, so their mean is the middle even if the rectangle
    // is turned.
    auto corners = node.WorldCorners();
    return camera->WorldToScreen({(corners[0] + corners[2]) * 0.5f, 0});
}

const Label& Walkthrough::FindText(const std::string& name)
{
    auto node = World::FindActive(name);
    auto label = node ? node->GetInChildren<Label>() : nullptr;
    if (!label)
        throw std::runtime_error("there is no active text " + name);
    return *label;
}

void Walkthrough::ExpectText(const std::string& name, const std::string& part)
{
    auto& text = FindText(name).Text;
    if (!text.contains(part))
        throw std::runtime_error(fmt::format("{} says \"{}\", not \"{}\"", name, text, part));
}

// Tries a registered target by the first word. If there is none, or it answers nothing, the words
// name a node: "Text of Play" finds the active Play and then Text below it.
Vector2 Walkthrough::Find(const Words& words)
{
    if (words.empty())
        throw std::runtime_error("expected a target");
    if (auto target = TheWalk().targets.find(words[0]); target != TheWalk().targets.end())
        if (auto place = target->second(words))
            return *place;
    bool isPart = words.size() == 3 && words[1] == "of";
    auto node = World::FindActive(words[isPart ? 2 : 0]);
    if (node && isPart)
        node = node->FindDeep(words[0]);
    if (!node)
        throw std::runtime_error("there is no active " + Join(words, 0));
    // Starts at the node itself, since a CanvasGroup with Alpha 0 there or anywhere above hides
    // it, and a player couldn't aim at it.
    for (auto above = node; above; above = above->Parent())
        if (auto group = above->Get<CanvasGroup>(); group && group->Alpha == 0)
            throw std::runtime_error("nobody sees " + node->Path());
    return MiddleOf(*node);
}

void Walkthrough::StartAgain()
{
    // Has to be set before StartFrom, because execv hands the environment to the new process,
    // where SetClock reads it.
    setenv(PlayedTime, fmt::format("{}", Time::SinceStart()).c_str(), true);
    StartFrom(TheWalk().line);
}

// Adds the played time in one step. SinceStart and UtcNow of a stepped clock then go on from where
// they were, while UnscaledNow gains at most MaximumStep and FrameCount goes up by one.
void Walkthrough::SetClock()
{
    if (auto played = std::getenv(PlayedTime))
        Time::Advance(std::atof(played));
}

void Walkthrough::OutliveQuitting() { TheWalk().outlivesQuitting = true; }

// The finger stays down for 0.06 s of unscaled time, about four frames of 1/60 s, so a tap also
// works while game time stands still. The two frames at the end give the game time to answer
// before the next line is played.
Task<> Walkthrough::Tap(Vector2 place, int finger)
{
    EventSystem::Touch(TouchKind::Down, finger, place);
    co_await Delay(TapSeconds, {}, DelayKind::Unscaled);
    EventSystem::Touch(TouchKind::Up, finger, place);
    co_await NextFrame();
    co_await NextFrame();
}

Task<> Walkthrough::Drag(Vector2 from, Vector2 to)
{
    EventSystem::Touch(TouchKind::Down, 0, from);
    co_await NextFrame();
    // With frames of 0.1 s the finger is put at 0, 0.4 and 0.8 of the way. The loop stops short of
    // the end, so it takes the move after it to bring the finger exactly to the target.
    for (double elapsed = 0; elapsed < DragSeconds; elapsed += Time::UnscaledDelta()) {
        EventSystem::Touch(TouchKind::Move, 0, Lerp(from, to, static_cast<float>(elapsed / DragSeconds)));
        co_await NextFrame();
    }
    EventSystem::Touch(TouchKind::Move, 0, to);
    co_await NextFrame();
    EventSystem::Touch(TouchKind::Up, 0, to);
    co_await NextFrame();
}

bool Walkthrough::Play(const std::filesystem::path& file, int firstLine)
{
    auto& walk = TheWalk();
    AddOwnCommands(walk);
    AddOwnTargets(walk);
    walk.folder = std::filesystem::absolute(file).parent_path();
    Web::IsDeviceOnline = [] { return true; }; // whatever the machine has
    std::ifstream lines(file);
    if (!lines) {
        fmt::print(stderr, "{}: there is no such file\n", file.string());
        return false;
    }
    std::string line;
    bool hasQuit = false; // and the next line has to expect it
    for (int number = 1; std::getline(lines, line); ++number) {
        // Skipped lines are still counted, so the numbers in messages and restarts match the file.
        if (number < firstLine)
            continue;
        walk.line = number;
        std::istringstream stream(line.substr(0, line.find('#')));
        Words words{std::istream_iterator<std::string>(stream), {}};
        if (words.empty())
            continue;
        std::string problem;
        try {
            if (hasQuit && words[0] != "expect-quit")
                throw std::runtime_error("the game has quit");
            auto command = walk.commands.find(words[0]);
            if (command == walk.commands.end())
                throw std::runtime_error("there is no command " + words[0]);
            auto flow = command->second(words);
            while (!flow.IsFinished() && !Application::IsQuitting()) {
                // The waited time is taken off at both ends, so only what was waited during the
                // frame drops out: 20 ms on the clock with 5 ms more waited count as 15 ms.
                auto start = std::chrono::steady_clock::now() - FrameLoop::TimeWaited();
                Application::Frame(walk.frame);
                std::chrono::duration<double> taken =
                    std::chrono::steady_clock::now() - FrameLoop::TimeWaited() - start;
                walk.slowestFrame = std::max(walk.slowestFrame, taken.count());
                // The count runs on from line to line, so short commands add up to a look, too. At
                // 1/60 s a frame that makes three looks a second.
                if (++walk.frames % FramesBetweenLooks == 0)
                    walk.texts.Look();
            }
            if (flow.IsFinished())
                flow.Get();
            else if (walk.outlivesQuitting) {
                // The game quit before the command was done, so the new process plays the same
                // line again.
                Application::Stop();
                StartAgain();
            }
            // After a quit the check above accepts only expect-quit as the next command. That line
            // clears the flag, so start-again can follow it.
            hasQuit = Application::IsQuitting() && words[0] != "expect-quit";
            continue;
        } catch (const std::out_of_range&) {
            // Thrown by words.at. This handler has to stand before the one for std::exception, a
            // base class that would catch it first and show the library's own wording.
            problem = "a word is missing";
        } catch (const std::exception& exception) {
            problem = exception.what();
        }
        fmt::print(stderr, "{}:{}: {}: {}\n", file.string(), number, Join(words), problem);
        return false;
    }
    return true;
}

} // namespace Corvanne

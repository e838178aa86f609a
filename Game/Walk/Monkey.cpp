// "monkey SEED ACTIONS" in a written walk: somebody plays without a plan, and finds what nobody thought of. He taps,
// drags, presses Back, resizes the window, leaves and comes back, kills the game and starts it again. The same seed
// does the same again. Every so often the way back to a board is looked for. Tools/monkey lets many of them play.
#include "Core/App/BaseApp.hpp"
#include "Engine/Application.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Log.hpp"
#include "Engine/Render/Renderer.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Walk/TapTargets.hpp"
#include "Engine/Walk/Walkthrough.hpp"
#include "Engine/Web.hpp"
#include "Game/Walk/BoardWalk.hpp"
#include "Game/Walk/SelfPlayer.hpp"
#include "Utilities/Random.hpp"

#include <SDL2/SDL_video.h>
#include <array>
#include <fmt/format.h>
#include <mutex>
#include <set>
#include <sstream>

namespace Corvanne::Pimbrel {

namespace {

constexpr int ActionsBetweenChecks = 100;
constexpr std::string_view AskedFor = "Failed to show"; // an advertisement, by the test card's button "Fail"

class Monkey {
public:
    Monkey(int seed, int actions);
    Task<> Play();

private:
    Task<> Act();
    Task<> TapSomething();
    Task<> DragSomething();
    Task<> UseTwoFingers();
    Task<> Leave();
    void Resize();
    Task<> Check();

    Vector2 AnyPlace();
    Vector2 PlaceOfSomething();
    void Note(std::string_view deed) const;
    void Complain(const std::string& fault);
    void Remember() const;
    void Recall();

    int _seed, _actions, _done = 0;
    Utilities::Random _random{0};
    std::mutex _access;
    std::set<std::string> _faults; // each once, after the action that showed it
    Subscription _log;
};

// Survives a new start.
constexpr auto Memory = "PIMBREL_MONKEY";

Monkey::Monkey(int seed, int actions) : _seed(seed), _actions(actions)
{
    Recall();
    _log = Log::Listen([this](LogKind kind, const std::string& message) {
        if (kind != LogKind::Info && !message.starts_with(AskedFor))
            Complain(message);
    });
}

void Monkey::Note(std::string_view deed) const { Log::Info(fmt::format("monkey {} {}: {}", _seed, _done, deed)); }

void Monkey::Complain(const std::string& fault)
{
    std::lock_guard lock(_access);
    auto line = fault.substr(0, fault.find('\n'));
    if (std::ranges::none_of(_faults, [&](auto& known) { return known.ends_with(line); }))
        _faults.insert(fmt::format("{}: {}", _done, line));
}

void Monkey::Remember() const
{
    std::string memory = std::to_string(_done);
    for (auto& fault : _faults)
        memory += '\n' + fault;
    setenv(Memory, memory.c_str(), true);
}

void Monkey::Recall()
{
    std::istringstream memory(std::getenv(Memory) ? std::getenv(Memory) : "0");
    std::string line;
    std::getline(memory, line);
    _done = std::stoi(line);
    while (std::getline(memory, line))
        _faults.insert(line);
}

Task<> Monkey::Play()
{
    Walkthrough::OutliveQuitting();
    for (; _done < _actions;) {
        ++_done;
        // Each action has its own luck, so that it doesn't matter how often the game was started again.
        auto luck = static_cast<std::uint64_t>(_seed) << 32 | static_cast<std::uint64_t>(_done);
        _random = Utilities::Random(luck);
        Remember();
        co_await Act();
        if (_done % ActionsBetweenChecks == 0 || _done == _actions)
            co_await Check();
    }
    unsetenv(Memory);
    std::lock_guard lock(_access);
    if (_faults.empty()) {
        fmt::print("monkey {}: nothing crashed, nothing got stuck, nothing in the log after {} actions\n", _seed,
                   _done);
        co_return;
    }
    std::string all;
    for (auto& fault : _faults)
        all += "\n    after action " + fault;
    throw std::runtime_error("something went wrong:" + all);
}

Task<> Monkey::Act()
{
    int choice = _random.Next(1000);
    if (choice < 500) {
        co_await TapSomething();
    } else if (choice < 600) {
        Note("taps anywhere");
        co_await Walkthrough::Tap(AnyPlace());
    } else if (choice < 780) {
        co_await DragSomething();
    } else if (choice < 830) {
        co_await UseTwoFingers();
    } else if (choice < 900) {
        Note("presses Back");
        EventSystem::PressKey(Key::Back);
    } else if (choice < 930) {
        Resize();
    } else if (choice < 960) {
        co_await Leave();
    } else if (choice < 990) {
        Note("waits");
        co_await Delay(1 + _random.Next(4), {}, DelayKind::Unscaled);
    } else if (choice < 997) {
        bool isOnline = _random.Next(3) > 0;
        Note(isOnline ? "is online" : "is offline");
        Web::IsDeviceOnline = [isOnline] { return isOnline; };
    } else {
        Note("starts again");
        Walkthrough::StartAgain();
    }
    if (_random.Next(2) == 0)
        co_await Delay(_random.Next(10) * 0.05, {}, DelayKind::Unscaled);
}

Vector2 Monkey::AnyPlace()
{
    auto size = Screen::Size();
    return {static_cast<float>(_random.Next(static_cast<int>(size.x))),
            static_cast<float>(_random.Next(static_cast<int>(size.y)))};
}

Vector2 Monkey::PlaceOfSomething()
{
    auto all = TapTargets::Possible();
    for (int attempt = 0; attempt < 10 && !all.empty(); ++attempt) {
        auto& node = *all[static_cast<std::size_t>(_random.Next(static_cast<int>(all.size())))];
        if (!TapTargets::IsFree(node))
            continue;
        Note("finds " + node.Path());
        return Walkthrough::MiddleOf(node);
    }
    Note("finds nothing");
    return AnyPlace();
}

Task<> Monkey::TapSomething() { co_await Walkthrough::Tap(PlaceOfSomething()); }

Task<> Monkey::DragSomething()
{
    auto from = PlaceOfSomething();
    auto to = _random.Next(3) == 0 ? AnyPlace() : PlaceOfSomething();
    Note("drags from the one to the other");
    co_await Walkthrough::Drag(from, to);
}

Task<> Monkey::UseTwoFingers()
{
    auto first = PlaceOfSomething(), second = PlaceOfSomething();
    Note("presses both at once");
    auto touch = Walkthrough::Tap(first, 0);
    co_await Walkthrough::Tap(second, 1);
    co_await touch;
}

void Monkey::Resize()
{
    constexpr std::array sizes{std::pair{360, 780}, std::pair{360, 640}, std::pair{480, 640}, std::pair{780, 440}};
    auto [width, height] = sizes[static_cast<std::size_t>(_random.Next(sizes.size()))];
    Note(fmt::format("makes the window {}x{}", width, height));
    SDL_SetWindowSize(Renderer::Window(), width, height);
}

Task<> Monkey::Leave()
{
    constexpr std::array absences{1, 30, 600, 7200, 90'000, 700'000}; // seconds
    int absence = absences[static_cast<std::size_t>(_random.Next(absences.size()))];
    bool isHidden = _random.Next(2) == 0;
    Note(fmt::format("leaves for {} seconds", absence));
    Application::SetFocus(false);
    co_await NextFrame();
    if (isHidden)
        Application::SetPaused(true);
    Time::Advance(absence);
    Application::Resting().Publish();
    Application::SetPaused(false);
    Application::SetFocus(true);
    co_await NextFrame();
}

Task<> Monkey::Check()
{
    Web::IsDeviceOnline = [] { return true; };
    Note("looks for a board");
    try {
        co_await SelfPlayer().FindBoard();
        co_await BoardWalk::Check();
    } catch (const std::exception& exception) {
        // Nothing that follows would tell anything new.
        Complain(exception.what());
        _done = _actions;
    }
}

[[maybe_unused]] const bool isKnown = [] {
    Walkthrough::AddCommand("monkey", [](Walkthrough::Words words) -> Task<> {
        Monkey monkey(std::stoi(words.at(1)), std::stoi(words.at(2)));
        co_await monkey.Play();
    });
    return true;
}();

} // namespace

} // namespace Corvanne::Pimbrel

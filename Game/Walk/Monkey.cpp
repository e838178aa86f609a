// "monkey SEED ACTIONS" in a written walk: somebody plays without a plan (Mischief), and finds what nobody thought of.
// The same seed does the same again. After each action a separate account (Ledger) says what the player must own, and
// every so often the way back to a board is looked for. Tools/monkey lets many of them play.
#include "Engine/Flows/Waits.hpp"
#include "Engine/Log.hpp"
#include "Engine/Time.hpp"
#include "Engine/Walk/Walkthrough.hpp"
#include "Engine/Web.hpp"
#include "Game/Walk/BoardWalk.hpp"
#include "Game/Walk/Ledger.hpp"
#include "Game/Walk/Mischief.hpp"
#include "Game/Walk/SelfPlayer.hpp"
#include "Game/Walk/Watchdog.hpp"

#include <algorithm>
#include <array>
#include <fmt/format.h>
#include <mutex>
#include <set>
#include <sstream>

namespace Corvanne::Pimbrel {

namespace {

constexpr int ActionsBetweenChecks = 100;
constexpr double Day = 24 * 3600; // seconds
constexpr double StoreTime = 60;  // seconds in which the store approves everything
// What the log says of an advertisement whose card was told to fail, and of a clock that was set.
constexpr std::array<std::string_view, 2> AskedFor{"Failed to show", "The clock was turned back"};

class Monkey {
public:
    Monkey(int seed, int actions);
    Task<> Play();

private:
    Task<> BeginOnDayOfOffer();
    Task<> Act();
    Task<> FindBoard();
    Task<> WaitForStore();
    void Note(const std::string& deed);
    void Complain(const std::string& fault);
    void Remember() const;
    void Recall();

    int _seed, _actions, _done = 0;
    std::string _deed; // the last one
    Ledger _ledger;
    std::mutex _access;
    std::set<std::string> _faults; // each once, after the action that showed it
    Subscription _log;
};

// Survives a new start.
constexpr auto MonkeyMemory = "PIMBREL_MONKEY";

Monkey::Monkey(int seed, int actions) : _seed(seed), _actions(actions)
{
    Recall();
    _log = Log::Listen([this](LogKind kind, const std::string& message) {
        auto isAskedFor = [&](auto words) { return message.contains(words); };
        if (kind != LogKind::Info && std::ranges::none_of(AskedFor, isAskedFor))
            Complain(message);
    });
}

void Monkey::Note(const std::string& deed)
{
    _deed = deed;
    _ledger.Follow();
    auto note = fmt::format("monkey {} {}: {}", _seed, _done, deed);
    Log::Info(note);
    Watchdog::Feed(note);
}

void Monkey::Complain(const std::string& fault)
{
    std::lock_guard lock(_access);
    auto line = fault.substr(0, fault.find('\n'));
    if (std::ranges::any_of(_faults, [&](auto& known) { return known.ends_with(line); }))
        return;
    auto& told = *_faults.insert(fmt::format("{} ({}): {}", _done, _deed, line)).first;
    fmt::print(stderr, "monkey {}: something is wrong after action {}\n", _seed, told);
}

void Monkey::Remember() const
{
    std::string memory = std::to_string(_done);
    for (auto& fault : _faults)
        memory += '\n' + fault;
    setenv(MonkeyMemory, memory.c_str(), true);
}

void Monkey::Recall()
{
    std::istringstream memory(std::getenv(MonkeyMemory) ? std::getenv(MonkeyMemory) : "0");
    std::string line;
    std::getline(memory, line);
    _done = std::stoi(line);
    while (std::getline(memory, line))
        _faults.insert(line);
}

Task<> Monkey::Play()
{
    Walkthrough::OutliveQuitting();
    if (_done == 0)
        co_await BeginOnDayOfOffer();
    while (_done < _actions) {
        ++_done;
        Remember();
        co_await Act();
        if (_done % ActionsBetweenChecks == 0 || _done == _actions)
            co_await FindBoard();
    }
    co_await WaitForStore();
    unsetenv(MonkeyMemory);
    std::lock_guard lock(_access);
    if (_faults.empty()) {
        fmt::print("monkey {}: nothing crashed, nothing got stuck, nothing in the log, and the ledger agrees after {} "
                   "actions and {:.0f} days\n",
                   _seed, _done, Time::SinceStart() / Day);
        co_return;
    }
    throw std::runtime_error(fmt::format("{} things went wrong", _faults.size()));
}

// Each of the six stands for two days, and every seed begins with another one.
Task<> Monkey::BeginOnDayOfOffer()
{
    _ledger.Check();
    constexpr int offers = 6, daysOfOffer = 2;
    int days = 1 + (_seed + offers - 1) % offers * daysOfOffer;
    Note(fmt::format("comes back after {} days", days));
    Time::Advance(days * Day);
    co_await NextFrame();
}

Task<> Monkey::Act()
{
    // Each action has its own luck, so that it doesn't matter how often the game was started again.
    Mischief mischief(static_cast<std::uint64_t>(_seed) << 32 | static_cast<std::uint64_t>(_done),
                      [this](auto& deed) { Note(deed); });
    try {
        co_await mischief.Do();
    } catch (const std::exception& exception) {
        Complain(exception.what());
    }
    for (auto& difference : _ledger.Check())
        Complain(difference);
}

Task<> Monkey::FindBoard()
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

Task<> Monkey::WaitForStore()
{
    Note("waits for the store");
    co_await Delay(StoreTime, {}, DelayKind::Unscaled);
    for (auto& problems : {_ledger.Check(), _ledger.Missing()})
        for (auto& problem : problems)
            Complain(problem);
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

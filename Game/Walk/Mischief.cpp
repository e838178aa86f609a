#include "Game/Walk/Mischief.hpp"

#include "CampaignSdk/Lto.hpp"
#include "Engine/Application.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Render/Renderer.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Screen.hpp"
#include "Engine/Time.hpp"
#include "Engine/Walk/TapTargets.hpp"
#include "Engine/Walk/Walkthrough.hpp"
#include "Engine/Web.hpp"
#include "Game/Walk/BoardWalk.hpp"
#include "Game/Walk/Possessions.hpp"
#include "Game/Walk/SelfPlayer.hpp"

#include <SDL2/SDL_video.h>
#include <cstdlib>
#include <ctime>
#include <fmt/format.h>

namespace Corvanne::Pimbrel {

struct Mischief::Deed {
    int Chance; // in a thousand
    Task<> (Mischief::*Do)();
};

constexpr Mischief::Deed Mischief::Deeds[] = {
    {439, &Mischief::TapAtWill},    {90, &Mischief::TapAnywhere}, {150, &Mischief::DragSomething},
    {50, &Mischief::UseTwoFingers}, {60, &Mischief::PressBack},   {30, &Mischief::Resize},
    {25, &Mischief::Leave},         {30, &Mischief::Wait},        {7, &Mischief::SwitchNetwork},
    {40, &Mischief::WinBoard},      {20, &Mischief::LoseBoard},   {4, &Mischief::PlayOrder},
    {7, &Mischief::PlayDay},        {8, &Mischief::Shop},         {4, &Mischief::SetClock},
    {3, &Mischief::Travel},         {20, &Mischief::SeeOffers},   {5, &Mischief::SeeOfferEnd},
    {8, &Mischief::Kill},
};

Task<> Mischief::Do()
{
    int choice = _random.Next(1000);
    auto deed = std::begin(Deeds);
    for (; choice >= deed->Chance; ++deed)
        choice -= deed->Chance;
    co_await (this->*deed->Do)();
    if (_random.Next(2) == 0)
        co_await Delay(_random.Next(10) * 0.05, {}, DelayKind::Unscaled);
}

// ---- Fingers

Vector2 Mischief::AnyPlace()
{
    auto size = Screen::Size();
    return {static_cast<float>(_random.Next(static_cast<int>(size.x))),
            static_cast<float>(_random.Next(static_cast<int>(size.y)))};
}

Vector2 Mischief::PlaceOfSomething(std::string_view part)
{
    auto all = TapTargets::Possible();
    std::erase_if(all, [&](auto node) { return !node->Path().contains(part); });
    for (int attempt = 0; attempt < 10 && !all.empty(); ++attempt) {
        auto& node = *Any(all);
        if (!TapTargets::IsFree(node))
            continue;
        _tell("finds " + node.Path());
        return Walkthrough::MiddleOf(node);
    }
    if (!part.empty())
        return PlaceOfSomething();
    _tell("finds nothing");
    return AnyPlace();
}

// A film is mostly seen to its end, and a payment often put off.
Task<> Mischief::TapSomething(std::string_view part)
{
    if (World::FindActive("TestAdvertisement") && _random.Next(4) > 0)
        return SeeFilm();
    if (World::FindActive("StoreCard") && _random.Next(3) == 0)
        return PayLater();
    return Walkthrough::Tap(PlaceOfSomething(part));
}

Task<> Mischief::TapAnywhere()
{
    _tell("taps anywhere");
    return Walkthrough::Tap(AnyPlace());
}

Task<> Mischief::DragSomething()
{
    auto from = PlaceOfSomething();
    auto to = _random.Next(3) == 0 ? AnyPlace() : PlaceOfSomething();
    _tell("drags from the one to the other");
    return Walkthrough::Drag(from, to);
}

Task<> Mischief::UseTwoFingers()
{
    auto first = PlaceOfSomething(), second = PlaceOfSomething();
    _tell("presses both at once");
    auto touch = Walkthrough::Tap(first, 0);
    co_await Walkthrough::Tap(second, 1);
    co_await touch;
}

Task<> Mischief::PressBack()
{
    _tell("presses Back");
    EventSystem::PressKey(Key::Back);
    return FinishedTask();
}

// ---- The phone

Task<> Mischief::Resize()
{
    auto [width, height] = Any(std::to_array<std::pair<int, int>>({{360, 780}, {360, 640}, {480, 640}, {780, 440}}));
    _tell(fmt::format("makes the window {}x{}", width, height));
    SDL_SetWindowSize(Renderer::Window(), width, height);
    return FinishedTask();
}

// Mostly for so short a time that no offer is missed.
Task<> Mischief::Leave()
{
    constexpr int weeks = 1'000'000; // seconds, as all of these
    return LeaveFor(_random.Next(100) == 0 ? weeks : Any(std::array{1, 30, 300, 1800, 7200, 20'000}));
}

Task<> Mischief::LeaveFor(double seconds)
{
    bool isHidden = _random.Next(2) == 0;
    _tell(fmt::format("leaves for {} seconds", seconds));
    Application::SetFocus(false);
    co_await NextFrame();
    if (isHidden)
        Application::SetPaused(true);
    Time::Advance(seconds);
    Application::Resting().Publish();
    Application::SetPaused(false);
    Application::SetFocus(true);
    co_await NextFrame();
}

Task<> Mischief::Wait()
{
    _tell("waits");
    return Delay(1 + _random.Next(4), {}, DelayKind::Unscaled);
}

Task<> Mischief::SeeFilm()
{
    constexpr double length = 6; // seconds
    _tell("sees the film to its end");
    return Delay(length, {}, DelayKind::Unscaled);
}

// An offer may be over when the store approves it.
Task<> Mischief::PayLater()
{
    constexpr double twoDays = 2 * 24 * 3600;
    _tell("puts the payment off");
    if (auto later = World::FindActive("Later"))
        co_await Walkthrough::Tap(Walkthrough::MiddleOf(*later));
    co_await Delay(1, {}, DelayKind::Unscaled);
    if (World::FindActive("BundledTemplate") && _random.Next(2) == 0)
        co_await LeaveFor(twoDays);
}

Task<> Mischief::SwitchNetwork()
{
    bool isOnline = _random.Next(3) > 0;
    _tell(isOnline ? "is online" : "is offline");
    Web::IsDeviceOnline = [isOnline] { return isOnline; };
    return FinishedTask();
}

Task<> Mischief::SetClock()
{
    int hours = Any(std::array{-2000, -336, -30, -1, 1, 30, 336, 2000});
    _tell(fmt::format("sets the clock, {} hours from the right time", hours));
    co_await TurnClock(hours);
    for (int deeds = 1 + _random.Next(5); deeds > 0; --deeds)
        co_await TapSomething();
    _tell("puts the clock right again");
    co_await TurnClock(-hours);
}

// Sounds go by the same clock in a walk: one that still plays would go on until the clock is there again.
Task<> Mischief::TurnClock(int hours)
{
    co_await Delay(1, {}, DelayKind::Unscaled);
    Time::Advance(hours * 3600.0);
}

Task<> Mischief::Travel()
{
    auto zone = Any(std::array{"UTC", "Pacific/Kiritimati", "Asia/Kolkata", "Europe/Berlin", "America/Los_Angeles",
                               "Pacific/Pago_Pago"});
    _tell(fmt::format("travels to {}", zone));
    setenv("TZ", zone, true);
    tzset();
    return FinishedTask();
}

// In the worst moment: shortly after something has changed.
Task<> Mischief::Kill()
{
    constexpr int patience = 30; // deeds
    _tell("means to kill the game");
    auto count = [] { return Possessions::AreKnown() ? Possessions::Count() : Goods(); };
    auto owned = count();
    for (int deeds = 0; deeds < patience && count() == owned; ++deeds) {
        auto deed = _random.Next(10) == 0 ? WinBoard() : TapSomething();
        while (!deed.IsFinished() && count() == owned)
            co_await NextFrame();
        if (deed.IsFinished())
            co_await deed;
    }
    for (int frames = _random.Next(20); frames > 0; --frames)
        co_await NextFrame();
    _tell("kills the game");
    co_await EndOfFrame(); // before it the log would know of more than the disk
    Walkthrough::StartAgain();
}

// ---- What needs a plan

Task<> Mischief::WinBoard()
{
    if (!BoardWalk::IsTouchable())
        co_return;
    _tell("plays the board to its end");
    try {
        co_await BoardWalk::Solve();
    } catch (const std::exception& exception) {
        _tell(exception.what()); // no board has to be won by whoever played without a plan
    }
}

// Then a second chance may be had, for a film or one that is owned.
Task<> Mischief::LoseBoard()
{
    SelfPlayer player;
    co_await player.FindBoard();
    _tell("plays the board into a dead end");
    try {
        co_await BoardWalk::Spoil();
    } catch (const std::exception& exception) {
        _tell(exception.what());
        co_return;
    }
    constexpr double patience = 5; // seconds until the board has told that it is lost
    auto isTold = [end = Time::UnscaledNow() + patience] {
        return World::FindActive("GameplayLosePopup") || Time::UnscaledNow() > end;
    };
    co_await TryWaitUntil(isTold, {});
    for (int taps = 1 + _random.Next(4); taps > 0; --taps) {
        co_await Delay(1, {}, DelayKind::Unscaled);
        co_await TapSomething("/GameplayLosePopup");
    }
}

Task<> Mischief::PlayOrder()
{
    _tell("plays an order");
    SelfPlayer player;
    co_await player.PlayBoards(BoardsOfAnOrder);
}

Task<> Mischief::PlayDay()
{
    constexpr double oneDay = 24 * 3600;
    _tell("plays a day of the calendar");
    SelfPlayer player;
    co_await player.OpenCalendar();
    co_await player.PlayBoards(BoardsOfAnOrder - 1);
    if (_random.Next(6) == 0)
        co_await LeaveFor(oneDay); // it is won after midnight
    co_await player.PlayBoards(1);
}

Task<> Mischief::Shop()
{
    _tell("goes shopping");
    SelfPlayer player;
    co_await player.OpenStore();
    for (int taps = 5 + _random.Next(20); taps > 0; --taps)
        co_await TapSomething();
}

// Their badges on the home screen stand for two days each, beside the gift and the chest.
Task<> Mischief::SeeOffers()
{
    _tell("looks for offers");
    SelfPlayer player;
    co_await player.OpenMenu();
    co_await TapOffers(5 + _random.Next(20));
}

Task<> Mischief::TapOffers(int taps)
{
    for (; taps > 0; --taps) {
        co_await TapSomething(World::FindActive("BundledTemplate") ? "/Content/" : "/Offers/");
        co_await Delay(1, {}, DelayKind::Unscaled); // what costs something has to be readable
    }
}

// It ends while the player looks at it, has just paid, or is away; and mostly begins anew later.
Task<> Mischief::SeeOfferEnd()
{
    constexpr int margin = 10; // seconds
    SelfPlayer player;
    co_await player.OpenMenu();
    co_await TapOffers(_random.Next(5));
    auto offers = Orbisk::OrbiskManager::Lto::GetActiveLtoOffers();
    if (offers.empty())
        co_return;
    auto& offer = Any(offers);
    _tell("waits for the end of " + offer.CampaignName);
    if (double seconds = offer.RemainingTime().TotalSeconds() - _random.Next(margin); seconds > 0)
        co_await LeaveFor(seconds);
    co_await TapOffers(margin);
}

} // namespace Corvanne::Pimbrel

#include "Game/Walk/SelfPlayer.hpp"

#include "Core/App/BaseApp.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Walk/TapTargets.hpp"
#include "Engine/Walk/Walkthrough.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Game/Walk/BoardWalk.hpp"

#include <array>
#include <fmt/format.h>
#include <string_view>

namespace Corvanne::Pimbrel {

namespace {

constexpr double Patience = 120;   // seconds until a player takes the game for stuck
constexpr double LookAround = 0.5; // between two presses
constexpr double BackAfter = 4;    // seconds without anything to press
constexpr int HandTaps = 60;       // until a lesson must be over
constexpr int HandTries = 10;      // until something else is pressed: the hand may lie below a popup
constexpr int Restarts = 5;        // of a board, until it must have been won
constexpr std::array LeadOn{"Play", "Next", "Resume", "Restart", "Close", "Home"}; // pressed before all others

int OrderNumber()
{
    return Container::Of(*World::FindComponent<Core::BaseApp>())
        ->Resolve<PimbrelProgressService>()
        .CurrentOrderNumber();
}

// Where all that can't be told apart by name counts as one.
std::size_t Rank(const Node& button) { return std::ranges::find(LeadOn, button.Name) - LeadOn.begin(); }

std::string FrontOfScreen()
{
    auto hits = EventSystem::HitAll(Screen::Size() / 2);
    return hits.empty() ? "an empty screen" : hits.front()->Path();
}

} // namespace

Task<> SelfPlayer::PlayOrders(int count)
{
    co_await FindBoard();
    for (int last = OrderNumber() + count; OrderNumber() < last; co_await FindBoard())
        co_await PlayBoard();
}

Task<> SelfPlayer::PlayBoards(int count)
{
    for (; count > 0; --count) {
        co_await FindBoard();
        co_await PlayBoard();
    }
}

Task<> SelfPlayer::OpenCalendar()
{
    co_await FindBoard();
    co_await PressInTurn({"Pause", "Menu", "DailyChallenge", "Play"});
}

Task<> SelfPlayer::OpenStore()
{
    co_await OpenMenu();
    co_await PressInTurn({"Coins"});
}

Task<> SelfPlayer::OpenMenu()
{
    co_await FindBoard();
    co_await PressInTurn({"Pause", "Menu"});
}

// What doesn't come in time is passed over.
Task<> SelfPlayer::PressInTurn(std::vector<std::string> names)
{
    for (auto& name : names)
        for (double end = Time::UnscaledNow() + BackAfter; Time::UnscaledNow() < end;) {
            co_await Delay(LookAround, {}, DelayKind::Unscaled);
            auto button = World::FindActive(name);
            if (!button || !TapTargets::IsFree(*button))
                continue;
            co_await Press(*button);
            break;
        }
}

Task<> SelfPlayer::FindBoard()
{
    _pressed.clear();
    double end = Time::UnscaledNow() + Patience, lastPress = Time::UnscaledNow();
    int followed = 0;
    while (!BoardWalk::IsTouchable()) {
        if (Time::UnscaledNow() > end)
            throw std::runtime_error("stuck before " + FrontOfScreen());
        if (auto hand = World::FindActive("PointingHand"); hand && ++followed % HandTries != 0) {
            co_await FollowHand(*hand);
        } else if (auto button = ChooseButton()) {
            lastPress = Time::UnscaledNow();
            co_await Press(*button);
        } else if (Time::UnscaledNow() > lastPress + BackAfter) {
            lastPress = Time::UnscaledNow();
            EventSystem::PressKey(Key::Back);
        }
        co_await Delay(LookAround, {}, DelayKind::Unscaled);
    }
}

// What leads on comes first, but whoever comes by again tries something else.
Node* SelfPlayer::ChooseButton() const
{
    auto effort = [this](const Node* button) {
        auto pressed = _pressed.find(button->Path());
        return std::pair(pressed == _pressed.end() ? 0 : pressed->second, Rank(*button));
    };
    auto buttons = TapTargets::Possible();
    std::ranges::sort(buttons, {}, effort);
    auto free = std::ranges::find_if(buttons, [](auto button) { return TapTargets::IsFree(*button); });
    return free == buttons.end() ? nullptr : *free;
}

Task<> SelfPlayer::Press(Node& button)
{
    ++_pressed[button.Path()];
    co_await Walkthrough::Tap(Walkthrough::MiddleOf(button));
}

// A lesson's hand rests where the finger has to go.
Task<> SelfPlayer::FollowHand(Node& hand)
{
    Handle<Node> shown = &hand;
    auto place = hand.WorldPosition();
    for (co_await NextFrame(); shown && shown->WorldPosition() != place; co_await NextFrame())
        place = shown->WorldPosition();
    if (shown)
        co_await Walkthrough::Tap(Walkthrough::MiddleOf(*shown->Parent()));
}

Task<> SelfPlayer::FollowLesson()
{
    for (int taps = 0; World::FindActive("TutorialPanel") && taps < HandTaps; ++taps) {
        if (auto hand = World::FindActive("PointingHand"))
            co_await FollowHand(*hand);
        co_await Delay(LookAround, {}, DelayKind::Unscaled);
    }
}

Task<> SelfPlayer::PlayBoard()
{
    std::string problem;
    for (int restart = 0; restart < Restarts; ++restart) {
        co_await FollowLesson();
        try {
            co_return co_await BoardWalk::Solve();
        } catch (const std::exception& exception) {
            problem = exception.what();
        }
        if (!World::FindActive("Restart"))
            co_await PressInTurn({"Pause"}); // on a day's board the button stands there
        co_await PressInTurn({"Restart"});
        co_await FindBoard();
    }
    throw std::runtime_error("this board can't be won: " + problem);
}

[[maybe_unused]] static const bool isKnown = [] {
    Walkthrough::AddCommand("play-orders", [](Walkthrough::Words words) -> Task<> {
        SelfPlayer player;
        co_await player.PlayOrders(std::stoi(words.at(1)));
    });
    return true;
}();

} // namespace Corvanne::Pimbrel

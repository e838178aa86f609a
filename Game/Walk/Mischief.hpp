#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Math/Vector.hpp"
#include "Utilities/Random.hpp"

#include <functional>
#include <string>

namespace Corvanne::Pimbrel {

// What somebody without a plan does with a player's means: presses whatever there is, wins or loses a board now and
// then, plays on for a day or an order, leaves, travels, sets the clock, and kills the game.
class Mischief {
public:
    // Each deed is told before it is done.
    Mischief(std::uint64_t luck, std::function<void(const std::string&)> tell) : _random(luck), _tell(std::move(tell))
    {
    }
    // One of them, by chance. It throws only where a board had to be found and there is no way to one.
    Task<> Do();

private:
    struct Deed;
    static const Deed Deeds[];
    static constexpr int BoardsOfAnOrder = 3; // or of a day

    Task<> TapAtWill() { return TapSomething(); }
    Task<> TapSomething(std::string_view part = {});
    Task<> TapAnywhere();
    Task<> DragSomething();
    Task<> UseTwoFingers();
    Task<> PressBack();
    Task<> Resize();
    Task<> Leave();
    Task<> LeaveFor(double seconds);
    Task<> Wait();
    Task<> SeeFilm();
    Task<> PayLater();
    Task<> SwitchNetwork();
    Task<> WinBoard();
    Task<> LoseBoard();
    Task<> PlayOrder();
    Task<> PlayDay();
    Task<> Shop();
    Task<> SeeOffers();
    Task<> TapOffers(int taps);
    Task<> SeeOfferEnd();
    Task<> SetClock();
    Task<> TurnClock(int hours);
    Task<> Travel();
    Task<> Kill();

    template <class List>
    const auto& Any(const List& list)
    {
        return list[static_cast<std::size_t>(_random.Next(static_cast<int>(std::size(list))))];
    }
    Vector2 AnyPlace();
    // Of those with such a part in their path, if there are any.
    Vector2 PlaceOfSomething(std::string_view part = {});

    Utilities::Random _random;
    std::function<void(const std::string&)> _tell;
};

} // namespace Corvanne::Pimbrel

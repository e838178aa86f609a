#pragma once

#include "Engine/Flows/Task.hpp"

#include <map>
#include <string>
#include <vector>

namespace Corvanne {
class Node;
}

namespace Corvanne::Pimbrel {

// Plays by itself, as somebody who sees the game for the first time: wins every board, and finds a way through whatever
// comes between. The command "play-orders N" of written walks.
class SelfPlayer {
public:
    Task<> PlayOrders(int count);
    Task<> PlayBoards(int count);
    // To the calendar, unless something comes between. The next board is one of a day there, if it is open yet.
    Task<> OpenCalendar();
    // Unless something comes between.
    Task<> OpenStore();
    Task<> OpenMenu();
    // Leads from anywhere to a board that can be played. Throws if the player is stuck.
    Task<> FindBoard();

private:
    Task<> PlayBoard();
    Task<> FollowLesson();
    Task<> FollowHand(Node& hand);
    Task<> Press(Node& button);
    Task<> PressInTurn(std::vector<std::string> names);
    Node* ChooseButton() const;

    std::map<std::string, int> _pressed; // how often, since the last board
};

} // namespace Corvanne::Pimbrel

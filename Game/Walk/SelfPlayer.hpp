#pragma once

#include "Engine/Flows/Task.hpp"

#include <map>
#include <string>

namespace Corvanne {
class Node;
}

namespace Corvanne::Pimbrel {

// Plays by itself, as somebody who sees the game for the first time: wins every board, and presses his way through
// whatever comes between. The command "play-orders N" of written walks.
class SelfPlayer {
public:
    Task<> PlayOrders(int count);
    // Leads from anywhere to a board that can be played. Throws if the player is stuck.
    Task<> FindBoard();

private:
    Task<> PlayBoard();
    Task<> FollowHand(Node& hand);
    Task<> Press(Node& button);
    Node* ChooseButton() const;

    std::map<std::string, int> _pressed; // how often, since the last board
};

} // namespace Corvanne::Pimbrel

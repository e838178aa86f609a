#pragma once

#include <string>
#include <vector>

namespace Corvanne::Pimbrel {

class MergesBoard;

// Whether the player sees what the rules know, for tests and walkthroughs.
class BoardCheck {
public:
    // One line for each cell whose view is missing, out of place or of another kind. Ask when the board is at rest.
    static std::vector<std::string> FindDifferences(const MergesBoard& board);
    // Nothing is being shown, nothing moves and nothing is in the player's hand.
    static bool IsAtRest(const MergesBoard& board);
};

} // namespace Corvanne::Pimbrel

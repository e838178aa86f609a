#pragma once

#include "Engine/Scene/Node.hpp"
#include "Game/Board/Boxes/BoxTypes.hpp"

#include <vector>

namespace Corvanne::Pimbrel {

class BoardSettings;

// Draws the lines between the slots of a box that is made of locked slots only.
class BoxSeparatorsController final : public Component {
public:
    void Initialize(BoardSettings& board) { _board = &board; }
    void ShowSeparators(const std::vector<BoxBackgroundData>& items);
    void RemoveSeparators() { Resize(0); }

    static void Describe(MemberTable& table);

private:
    void Resize(std::size_t count);

    Handle<Node> _root;
    std::string _separator;   // template of one
    float _beyondEnds = 2.5f; // how much longer the box is than the way from its first cell's centre to its last one's
    float _aboveFirst = 1;    // from the first cell's centre to where the spacing begins
    BoardSettings* _board = nullptr;
    std::vector<Handle<Node>> _separators;
};

} // namespace Corvanne::Pimbrel

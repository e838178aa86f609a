#pragma once

#include "Engine/Input/BoxCollider.hpp"
#include "Game/Board/Boxes/PlateButton.hpp"

namespace Corvanne::Pimbrel {

class AdditionalBoxCounter;
struct IPlates;

// The add button of a box that is made of locked slots only, with the number of plates. Other boxes keep it out of
// sight.
class BoxButton final : public PlateButton {
public:
    void Initialize(BoardSettings& board, IPlates& plates);
    void Dispose();
    bool IsInitialized() const { return _isInitialized; }

    void Created() override;
    static void Describe(MemberTable& table);

private:
    Handle<Node> _root;
    Handle<BoxCollider> _collider;
    Handle<AdditionalBoxCounter> _counter;
    bool _isInitialized = false;
};

} // namespace Corvanne::Pimbrel

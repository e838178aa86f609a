#pragma once

#include "Engine/Flows/Task.hpp"
#include "Game/Board/Boxes/PlateButton.hpp"

namespace Corvanne {
class Animator;
}

namespace Corvanne::Pimbrel {

class AdditionalBoxCounter;
struct IBoxObject;

// The add button on the next locked slot of a box that has ordinary slots as well, with the number of plates.
class ButtonBackgroundPart final : public PlateButton {
public:
    void Initialize(IBoxObject& box);
    // Moves in after another slot was opened; ends when it stands.
    Task<> ShowChange();
    // Where bought plates land.
    Node& BoosterPoint() const { return *_boosterPoint; }

    void OnPointerDown(PointerEvent& event) override;
    static void Describe(MemberTable& table);

private:
    Handle<Animator> _animator;
    Handle<Node> _boosterPoint;
    Handle<AdditionalBoxCounter> _counter;
    std::stop_token _cancellationToken;
};

} // namespace Corvanne::Pimbrel

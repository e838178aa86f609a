#pragma once

#include "Game/Board/VisualizeSteps/VisualizeStep.hpp"
#include "Rules/Steps/ContinueGameStep.hpp"

#include <vector>

namespace Corvanne::Pimbrel {

// Packs a won board: the boxes fly into a package and, after the last board of an order, all packages go into a bag.
// Whoever has seen it often enough taps, and the rest goes faster.
class WinGameVisualizeStep final : public VisualizeStep<Gameplay::ContinueGameStep> {
public:
    using VisualizeStep::VisualizeStep;
    Task<> Apply() override;

private:
    // Boxes that hold no tiles. They are not packed.
    std::vector<Gameplay::Coord> FindEmptyBoxes() const;
    // Listens for as long as the answer is held.
    Subscription HurryOnTap();

    bool _isHurried = false;
};

} // namespace Corvanne::Pimbrel

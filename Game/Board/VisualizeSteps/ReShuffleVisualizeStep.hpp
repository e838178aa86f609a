#pragma once

#include "Game/Board/VisualizeSteps/VisualizeStep.hpp"
#include "Rules/Steps/ReShuffleStep.hpp"

namespace Corvanne::Pimbrel {

// Deals the tiles anew: all fly straight to their new cells at the same time.
class ReShuffleVisualizeStep final : public VisualizeStep<Gameplay::ReShuffleStep> {
public:
    using VisualizeStep::VisualizeStep;
    Task<> Apply() override;
};

} // namespace Corvanne::Pimbrel

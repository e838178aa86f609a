/*
 * Shows an IncreaseBoxStep on the board: the box grows first, then the view of its cell is
 * spawned.
 */
#pragma once

#include "Scripts/Gameplay/Steps/IncreaseBoxStep.hpp"
#include "Scripts/Session/Merges/VisualizeSteps/VisualizeStep.hpp"

namespace Corvanne::Pimbrel {

// Opens a locked slot.
class IncreaseBoxVisualizeStep final : public VisualizeStep<Gameplay::IncreaseBoxStep> {
public:
    using VisualizeStep::VisualizeStep;
    Task<> Apply() override;
};

} // namespace Corvanne::Pimbrel

/*
 * Declares a step that awaits the box's growth before it spawns the cell, so its caller waits too.
 */
#pragma once

#include "Game/Board/VisualizeSteps/VisualizeStep.hpp"
#include "Rules/Steps/IncreaseBoxStep.hpp"

namespace Corvanne::Pimbrel {

// Opens a locked slot.
class IncreaseBoxVisualizeStep final : public VisualizeStep<Gameplay::IncreaseBoxStep> {
public:
    using VisualizeStep::VisualizeStep;
    Task<> Apply() override;
};

} // namespace Corvanne::Pimbrel

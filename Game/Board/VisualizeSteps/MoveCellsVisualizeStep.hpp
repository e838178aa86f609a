#pragma once

#include "Game/Board/VisualizeSteps/VisualizeStep.hpp"
#include "Rules/Steps/MoveCellsStep.hpp"

namespace Corvanne::Pimbrel {

// Sends the tiles of a move on their way. The following steps don't wait for them.
class MoveCellsVisualizeStep final : public VisualizeStep<Gameplay::MoveCellsStep> {
public:
    using VisualizeStep::VisualizeStep;
    Task<> Apply() override;
};

// The same way back.
class InvertedMoveCellsVisualizeStep final : public VisualizeStep<Gameplay::InvertedMoveCellsStep> {
public:
    using VisualizeStep::VisualizeStep;
    Task<> Apply() override;
};

} // namespace Corvanne::Pimbrel

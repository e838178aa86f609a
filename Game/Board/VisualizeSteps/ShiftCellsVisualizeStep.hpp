#pragma once

#include "Game/Board/VisualizeSteps/VisualizeStep.hpp"
#include "Rules/Steps/ShiftCellStep.hpp"

namespace Corvanne::Pimbrel {

// The shift booster: one tile flies out from under others, which slide into the gap.
class ShiftCellsVisualizeStep final : public VisualizeStep<Gameplay::ShiftCellStep> {
public:
    using VisualizeStep::VisualizeStep;
    Task<> Apply() override;
};

// The same way back: the others make room first.
class InvertedShiftCellVisualizeStep final : public VisualizeStep<Gameplay::InvertedShiftCellStep> {
public:
    using VisualizeStep::VisualizeStep;
    Task<> Apply() override;
};

} // namespace Corvanne::Pimbrel

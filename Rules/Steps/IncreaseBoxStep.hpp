#pragma once

#include "Rules/Steps/MergesStep.hpp"

namespace Corvanne::Gameplay {

// Opens a locked slot, for the player's plate or as part of a revive.
class IncreaseBoxStep final : public MergesStep {
public:
    using MergesStep::MergesStep;
    static std::shared_ptr<IncreaseBoxStep> CalculateStep(StatePtr state, Coord slot, bool isRevive);

    Gameplay::CellInfo CellInfo; // the opened slot
    bool IsRevive = false;

    std::string_view TypeName() const override { return "IncreaseBoxStep"; }
    StepKind Kind() const override { return this; }
};

} // namespace Corvanne::Gameplay

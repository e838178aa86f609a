#pragma once

#include "Rules/Steps/MergesStep.hpp"

namespace Corvanne::Gameplay {

// Sets the board back to a recorded one. Slots bought and tiles uncovered since then stay so.
class UndoStateStep final : public MergesStep {
public:
    using MergesStep::MergesStep;
    static std::shared_ptr<UndoStateStep> CalculateStep(StatePtr state, const MergesState& recorded);

    StatePtr UndoState; // the board to which the player returns

    std::string_view TypeName() const override { return "UndoStateStep"; }
    StepKind Kind() const override { return this; }
    bool MakeSense() const override { return UndoState != nullptr; }
};

} // namespace Corvanne::Gameplay

#pragma once

#include "Rules/GameplayTypes.hpp"
#include "Rules/Steps/MergesStep.hpp"

namespace Corvanne::Gameplay {

// The verdict that ends every chain of steps: won, lost or play on.
class ContinueGameStep final : public MergesStep {
public:
    using MergesStep::MergesStep;
    static std::shared_ptr<ContinueGameStep> CalculateStep(StatePtr state, bool checkFail);

    ContinueGameState GameState = ContinueGameState::Continue;

    std::string_view TypeName() const override { return "ContinueGameStep"; }
    StepKind Kind() const override { return this; }
};

} // namespace Corvanne::Gameplay

#pragma once

#include "Game/Board/VisualizeSteps/VisualizeStep.hpp"
#include "Rules/Steps/ApplyOvenStep.hpp"

namespace Corvanne::Pimbrel {

// Lets an oven bake a tile, which flies out into the emptied box. The game goes on meanwhile.
class ApplyOvenVisualizeStep final : public VisualizeStep<Gameplay::ApplyOvenStep> {
public:
    using VisualizeStep::VisualizeStep;
    Task<> Apply() override;

private:
    Task<> ApplyOven();
    // While it holds, nothing can be lifted out of the oven's box nor dropped there.
    void HoldBox(bool isHolding);
    Task<> SpawnCell();
};

} // namespace Corvanne::Pimbrel

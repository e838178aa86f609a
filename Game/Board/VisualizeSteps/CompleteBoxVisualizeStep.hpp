#pragma once

#include "Game/Board/VisualizeSteps/VisualizeStep.hpp"
#include "Rules/Steps/CompleteBoxStep.hpp"

namespace Corvanne::Pimbrel {

// Closes full boxes once their tiles have come to rest, and puts spent ovens away.
class CompleteBoxVisualizeStep final : public VisualizeStep<Gameplay::CompleteBoxStep> {
public:
    using VisualizeStep::VisualizeStep;
    Task<> Apply() override;

private:
    Task<> CompleteBox(Gameplay::Coord box, std::vector<Gameplay::CellInfo> cells);
};

} // namespace Corvanne::Pimbrel

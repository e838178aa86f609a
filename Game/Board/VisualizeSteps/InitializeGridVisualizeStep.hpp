#pragma once

#include "Game/Board/VisualizeSteps/VisualizeStep.hpp"
#include "Rules/Steps/InitializeGridStep.hpp"

namespace Corvanne::Pimbrel {

// Sets up the views of a new board. Nothing else is shown before it stands.
class InitializeGridVisualizeStep final : public VisualizeStep<Gameplay::InitializeGridStep> {
public:
    using VisualizeStep::VisualizeStep;
    Task<> Apply() override;

private:
    void ApplyBoard(); // fits the camera to it
};

} // namespace Corvanne::Pimbrel

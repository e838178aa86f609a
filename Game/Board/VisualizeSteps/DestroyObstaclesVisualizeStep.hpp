#pragma once

#include "Engine/Scene/Node.hpp"
#include "Game/Board/VisualizeSteps/VisualizeStep.hpp"
#include "Rules/Steps/DestroyObstaclesStep.hpp"

namespace Corvanne::Pimbrel {

class FeatObject;

// Breaks ice and lifts covers off hidden tiles, each obstacle by itself. The game goes on meanwhile.
class DestroyObstaclesVisualizeStep final : public VisualizeStep<Gameplay::DestroyObstaclesStep> {
public:
    using VisualizeStep::VisualizeStep;
    Task<> Apply() override;

private:
    Task<> RemoveFeat(Gameplay::Coord coord, Handle<FeatObject> feat);
};

// Puts ice back when a move is undone.
class InvertedDestroyIceVisualizeStep final : public VisualizeStep<Gameplay::InvertedDestroyIceStep> {
public:
    using VisualizeStep::VisualizeStep;
    Task<> Apply() override;
};

} // namespace Corvanne::Pimbrel

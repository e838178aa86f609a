#pragma once

#include "Rules/Steps/MergesStep.hpp"
#include "Utilities/Random.hpp"

#include <vector>

namespace Corvanne::Gameplay {

// Sets up a board that is about to be shown: draws its random tiles, fills the ovens' queues, groups the cells into
// boxes and reports what is finished already. A board that is shown again keeps what it has.
class InitializeGridStep final : public MergesStep {
public:
    using MergesStep::MergesStep;
    static std::shared_ptr<InitializeGridStep> CalculateStep(StatePtr state, std::shared_ptr<const LevelData> level,
                                                             Utilities::Random& random, bool isFirstEntry);

    std::vector<Coord> CompletedBoxes; // anchors of boxes that are packed already
    std::vector<Coord> CompletedOvens; // anchors of ovens that are spent already
    std::vector<Coord> Spawned;        // every place with a tile or an oven, in the order in which they were set up
    bool IsFirstEntry = false;         // the first showing of this board
    std::shared_ptr<const Gameplay::LevelData> LevelData;

    std::string_view TypeName() const override { return "InitializeGridStep"; }
    StepKind Kind() const override { return this; }
    bool MakeSense() const override { return LevelData != nullptr; }
};

} // namespace Corvanne::Gameplay

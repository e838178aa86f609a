#pragma once

#include "Rules/Steps/MergesStep.hpp"
#include "Utilities/Random.hpp"

#include <optional>
#include <span>
#include <vector>

namespace Corvanne::Gameplay {

// What an oven did when it baked.
struct ApplyOvenData {
    CellInfo OvenCell;                  // the oven with one bake less
    CellInfo SpawnedCell;               // the new tile in front of it
    std::vector<CellPair> ShiftedCells; // slots that slid towards the open end before
};

// Lets an oven bake one tile when a move has emptied its box.
class ApplyOvenStep final : public MergesStep {
public:
    using MergesStep::MergesStep;
    static std::shared_ptr<ApplyOvenStep> CalculateStep(StatePtr state, std::span<const Move> moved,
                                                        const LevelData& level, Utilities::Random& random);

    Coord OvenCoord; // the anchor of the box from which the first tile came
    std::optional<ApplyOvenData> ApplyData;

    std::string_view TypeName() const override { return "ApplyOvenStep"; }
    StepKind Kind() const override { return this; }
    bool MakeSense() const override { return ApplyData.has_value(); }

private:
    void Bake(Coord reference, const LevelData& level, Utilities::Random& random);
};

} // namespace Corvanne::Gameplay

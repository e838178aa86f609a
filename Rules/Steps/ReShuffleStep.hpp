#pragma once

#include "Rules/Cells/SkinType.hpp"
#include "Rules/Steps/MergesStep.hpp"

#include <vector>

namespace Corvanne::Gameplay {

// Where one tile, or one half of a two-cell tile, went in a reshuffle.
struct ShuffleObjectReport {
    Gameplay::Move Move;
    Gameplay::MergesCell MergesCell; // the cell now at the end of the move
    Gameplay::SkinType SkinType = Gameplay::SkinType::None;
};

// Deals the free tiles of a board anew so that play can go on. Two-cell tiles stay whole; a board for which no playable
// deal is found stays as it was.
class ReShuffleStep final : public MergesStep {
public:
    static constexpr int Iterations = 115; // deals that are tried

    using MergesStep::MergesStep;
    // A crowded board can be won only if some kinds are dealt into a box each.
    static std::shared_ptr<ReShuffleStep> CalculateStep(StatePtr state, const LevelData& level, int gatheredKinds = 0);

    std::vector<ShuffleObjectReport> ShuffledCells;

    std::string_view TypeName() const override { return "ReShuffleStep"; }
    StepKind Kind() const override { return this; }
    bool MakeSense() const override { return ShuffledCells.size() > 1; }
};

} // namespace Corvanne::Gameplay

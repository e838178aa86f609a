#pragma once

#include "Rules/Steps/MergesStep.hpp"

#include <span>
#include <vector>

namespace Corvanne::Gameplay {

// The shift booster: puts one tile, or one two-cell tile, into a free place and lets others slide into the gap.
class ShiftCellStep final : public MergesStep {
public:
    using MergesStep::MergesStep;
    static std::shared_ptr<ShiftCellStep> CalculateStep(StatePtr state, std::span<const Move> moves,
                                                        std::span<const Move> shifts);

    std::vector<CellPair> MovedCells;   // the last move first
    std::vector<CellPair> ShiftedCells; // in order

    std::string_view TypeName() const override { return "ShiftCellStep"; }
    StepKind Kind() const override { return this; }
    bool MakeSense() const override { return !MovedCells.empty(); }
    StepPtr Inverse(StatePtr state) const override;
};

// Carries the tiles of a shift back when it is undone.
class InvertedShiftCellStep final : public MergesStep {
public:
    using MergesStep::MergesStep;

    std::vector<CellPair> MovedCells, ShiftedCells;

    std::string_view TypeName() const override { return "InvertedShiftCellStep"; }
    StepKind Kind() const override { return this; }
    bool MakeSense() const override { return !MovedCells.empty(); }
};

} // namespace Corvanne::Gameplay

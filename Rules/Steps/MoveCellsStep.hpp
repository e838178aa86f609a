#pragma once

#include "Rules/Steps/MergesStep.hpp"

#include <span>
#include <vector>

namespace Corvanne::Gameplay {

// Carries tiles from one box to another: the first step of every move.
class MoveCellsStep final : public MergesStep, public IStepWithMoves {
public:
    using MergesStep::MergesStep;
    static std::shared_ptr<MoveCellsStep> CalculateStep(StatePtr state, std::span<const Move> moves);

    std::vector<CellPair> ApplyCells; // the last move first

    std::string_view TypeName() const override { return "MoveCellsStep"; }
    StepKind Kind() const override { return this; }
    bool MakeSense() const override { return !ApplyCells.empty(); }
    StepPtr Inverse(StatePtr state) const override;
    void Write(Utilities::Json& json, Utilities::JsonWriter& writer) const override;
    void Read(const Utilities::Json& json, Utilities::JsonReader& reader) override;
};

// The same move as a trial. It is computed to look at its outcome and never applied.
class LevelCheckMoveCellsStep final : public MergesStep, public IStepWithMoves {
public:
    using MergesStep::MergesStep;
    static std::shared_ptr<LevelCheckMoveCellsStep> CalculateStep(StatePtr state, std::span<const Move> moves);

    std::vector<CellPair> ApplyCells; // the last move first

    std::string_view TypeName() const override { return "LevelCheckMoveCellsStep"; }
    StepKind Kind() const override { return this; }
    bool MakeSense() const override { return !ApplyCells.empty(); }
};

// Carries the tiles of a move back when it is undone.
class InvertedMoveCellsStep final : public MergesStep {
public:
    using MergesStep::MergesStep;

    std::vector<CellPair> ApplyCells;

    std::string_view TypeName() const override { return "InvertedMoveCellsStep"; }
    StepKind Kind() const override { return this; }
    bool MakeSense() const override { return !ApplyCells.empty(); }
};

} // namespace Corvanne::Gameplay

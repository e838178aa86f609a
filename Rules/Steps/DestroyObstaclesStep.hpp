#pragma once

#include "Rules/Steps/MergesStep.hpp"

#include <span>
#include <vector>

namespace Corvanne::Gameplay {

// Takes layers off obstacles after a move.
class DestroyObstaclesStep : public MergesStep {
public:
    using MergesStep::MergesStep;
    // What a move does to one kind of obstacle.
    static std::shared_ptr<DestroyObstaclesStep>
    CalculateStep(FeatType feat, StatePtr state, std::span<const Move> moved, std::span<const Coord> reverted);

    std::vector<CellInfo> DestroyedFeats; // cells that are free now
    std::vector<CellInfo> FeatUpdated;    // cells that lost one of several layers
    std::vector<CellInfo> CellUpdated;    // both of them

    StepPtr Inverse(StatePtr state) const override = 0;
    bool MakeSense() const override { return !DestroyedFeats.empty() || !FeatUpdated.empty() || !CellUpdated.empty(); }
    void Write(Utilities::Json& json, Utilities::JsonWriter& writer) const override;
    void Read(const Utilities::Json& json, Utilities::JsonReader& reader) override;

protected:
    void RemoveFeat(Coord at);
};

// Uncovers the hidden tiles of one kind that now lie at the open end of the box from which tiles were lifted.
class DestroySecretItemsStep final : public DestroyObstaclesStep {
public:
    using DestroyObstaclesStep::DestroyObstaclesStep;
    static std::shared_ptr<DestroySecretItemsStep> CalculateStep(StatePtr state, std::span<const Move> moved,
                                                                 std::span<const Coord> reverted);
    std::string_view TypeName() const override { return "DestroySecretItemsStep"; }
    StepKind Kind() const override { return this; }
    StepPtr Inverse(StatePtr) const override { return nullptr; } // what was uncovered has been seen
};

// Breaks a layer of ice on the outermost tile of every other box when tiles were dropped onto a free tile.
class DestroyIceStep final : public DestroyObstaclesStep {
public:
    using DestroyObstaclesStep::DestroyObstaclesStep;
    static std::shared_ptr<DestroyIceStep> CalculateStep(StatePtr state, std::span<const Move> moved,
                                                         std::span<const Coord> reverted);
    std::string_view TypeName() const override { return "DestroyIceStep"; }
    StepKind Kind() const override { return this; }
    StepPtr Inverse(StatePtr state) const override;
};

// Puts ice back when a move is undone.
class InvertedDestroyIceStep final : public MergesStep {
public:
    using MergesStep::MergesStep;

    std::vector<CellInfo> AddedFeats, FeatUpdated, CellUpdated;

    std::string_view TypeName() const override { return "InvertedDestroyIceStep"; }
    StepKind Kind() const override { return this; }
    bool MakeSense() const override { return !AddedFeats.empty() || !FeatUpdated.empty() || !CellUpdated.empty(); }
};

} // namespace Corvanne::Gameplay

#pragma once

#include "Rules/Steps/MergesStep.hpp"

#include <utility>
#include <vector>

namespace Corvanne::Gameplay {

// Packs away every box that holds all tiles of one kind, and switches off ovens whose boxes are empty.
class CompleteBoxStep final : public MergesStep {
public:
    using MergesStep::MergesStep;
    static std::shared_ptr<CompleteBoxStep> CalculateStep(StatePtr state, bool isForce);
    // The boxes that are complete but not yet packed.
    static std::vector<const Box*> FindCompleteBoxes(const MergesState& state);

    std::vector<std::pair<Coord, std::vector<CellInfo>>> CompletedBoxes; // by anchor, with their cells
    std::vector<Coord> CompletedOvens;                                   // anchors of the boxes of spent ovens
    bool IsForce = false; // found while the board was set up, not after an action of the player

    bool HasCompleted() const { return !CompletedBoxes.empty() || !CompletedOvens.empty(); }
    std::string_view TypeName() const override { return "CompleteBoxStep"; }
    StepKind Kind() const override { return this; }
};

} // namespace Corvanne::Gameplay

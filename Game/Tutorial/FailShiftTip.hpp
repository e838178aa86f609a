#pragma once

#include "Game/Configs/TutorialConfig.hpp"
#include "Game/Tutorial/TutorialTip.hpp"

namespace Corvanne::Pimbrel {

class CellInputOperationController;
class ShiftManager;

// A box has refused a tile of the shift booster: the places that would take it light up until it lies in one of them.
class FailShiftTip final : public TutorialTip {
public:
    TutorialType Type() const override { return TutorialType::FailShift; }

protected:
    Task<> Play() override;

private:
    TutorialConfig::Cells GetAvailableCells(Utilities::Coord picked) const;

    Need<CellInputOperationController> _operations{this};
    Need<ShiftManager> _shiftManager{this};
};

} // namespace Corvanne::Pimbrel

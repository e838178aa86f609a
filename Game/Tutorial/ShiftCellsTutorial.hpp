#pragma once

#include "Game/Tutorial/TutorialScenarioGame.hpp"

namespace Corvanne::Pimbrel {

class OperationBoosterButton;

// The first hop: the booster takes a tile out from under others.
class ShiftCellsTutorial final : public TutorialScenarioGame {
public:
    TutorialType Type() const override { return TutorialType::ShiftCellsTutorial; }

protected:
    Task<> Play() override;

private:
    bool CanHop() const;
    Task<> TeachHop();
    // The booster can't be put away, nor be replaced by a plate.
    Subscription LockInputForShifting(OperationBoosterButton& button);
};

} // namespace Corvanne::Pimbrel

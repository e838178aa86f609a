#pragma once

#include "Game/Tutorial/TutorialScenarioGame.hpp"

namespace Corvanne::Pimbrel {

class UndoHistory;

// The first full box: one tile has to go home before the others can. Until it has, nothing else can be touched.
class SecondMovingTutorial final : public TutorialScenarioGame {
public:
    TutorialType Type() const override { return TutorialType::SecondMovingTutorial; }

protected:
    Task<> Play() override;

private:
    void ResetGrid();

    Need<UndoHistory> _history{this};
};

} // namespace Corvanne::Pimbrel

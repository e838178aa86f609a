#pragma once

#include "Game/Tutorial/TutorialScenarioGame.hpp"

namespace Corvanne::Pimbrel {

// The first move of all: a hand carries like to like. Either way wins the board.
class FirstMovingTutorial final : public TutorialScenarioGame {
public:
    TutorialType Type() const override { return TutorialType::FirstMovingTutorial; }

protected:
    Task<> Play() override;
};

} // namespace Corvanne::Pimbrel

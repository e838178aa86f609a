#pragma once

#include "Game/Tutorial/TutorialScenarioGame.hpp"

namespace Corvanne::Pimbrel {

// The first locked box: a plate opens a slot of it.
class AdditionalBoxTutorial final : public TutorialScenarioGame {
public:
    TutorialType Type() const override { return TutorialType::AdditionalBoxTutorial; }

protected:
    Task<> Play() override;

private:
    bool IsBoxLocked() const;
};

} // namespace Corvanne::Pimbrel

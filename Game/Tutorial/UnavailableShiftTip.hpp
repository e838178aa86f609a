#pragma once

#include "Game/Tutorial/TutorialTip.hpp"

namespace Corvanne::Pimbrel {

class TutorialDescriptions;

// Tells the player why the shift booster doesn't take a tile: it would fit nowhere.
class UnavailableShiftTip final : public TutorialTip {
public:
    TutorialType Type() const override { return TutorialType::UnavailableShift; }

protected:
    Task<> Play() override;

private:
    Need<TutorialDescriptions> _descriptions{this};
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Engine/Container/Need.hpp"
#include "Game/Tutorial/ITutorialManager.hpp"
#include "Game/Tutorial/TutorialType.hpp"

namespace Corvanne::Pimbrel {

class TutorialTip;

// Helps in the middle of a board, whenever somebody sees that the player could do with it.
class TipsTutorialManager final : public Object, public ITutorialManager {
public:
    // Null when such a tip is on the screen already.
    TutorialTip* ShowTip(TutorialType type);

    // The next board of an order comes without a Dispose.
    void Initialize() override { Dispose(); }
    void Dispose() override;

private:
    Need<All<TutorialTip>> _tips{this};
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Container/Need.hpp"
#include "Game/Tutorial/ITutorialManager.hpp"

namespace Corvanne::Pimbrel {

class PlayDailyChallengeTutorial;
class TutorialProfile;

// Plays the menu's tutorial until the player has completed it.
class TutorialManagerMeta final : public Object, public ITutorialManager, public IInitializable, public IDisposable {
public:
    void Initialize() override;
    void Dispose() override;

private:
    Need<PlayDailyChallengeTutorial> _tutorial{this};
    Need<TutorialProfile> _profile{this};
    Subscription _freeze;
};

} // namespace Corvanne::Pimbrel

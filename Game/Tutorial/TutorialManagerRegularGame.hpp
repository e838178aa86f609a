#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Observables/Subscription.hpp"
#include "Game/Tutorial/ITutorialManager.hpp"

namespace Corvanne::Pimbrel {

class SessionInfo;
class TutorialProfile;
class TutorialScenarioGame;

// Plays the tutorial that belongs to the board, until the player has completed it or the board is won.
class TutorialManagerRegularGame final : public Object, public ITutorialManager {
public:
    void Initialize() override;
    void Dispose() override;

private:
    Need<All<TutorialScenarioGame>> _tutorials{this};
    Need<TutorialProfile> _profile{this};
    Need<SessionInfo> _session{this};
    Subscription _freeze;
};

} // namespace Corvanne::Pimbrel

/*
 * Starts the tutorials of the player's current level that the profile allows, and ends them when
 * progress is frozen or the board goes.
 */
#include "Game/Tutorial/TutorialManagerRegularGame.hpp"

#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Tutorial/TutorialProfile.hpp"
#include "Game/Tutorial/TutorialScenarioGame.hpp"

namespace Corvanne::Pimbrel {

// The next board of an order comes without a Dispose.
void TutorialManagerRegularGame::Initialize()
{
    Dispose();
    // Has to follow Dispose, which drops this subscription.
    _freeze = _profile->OnFreezeProgress().Subscribe([this] { Dispose(); });
    // Comes before the choice, as completing earlier tutorials may fulfil what a later one
    // requests.
    _profile->SkipPassed();
    if (_session->GameplayMode != Gameplay::GameplayMode::Regular)
        return;
    for (auto tutorial : _tutorials)
        if (TutorialTypeExt::GetLevel(tutorial->Type()) == _profile->CurrentLevel() &&
            _profile->CanStart(_profile->Get(tutorial->Type())))
            tutorial->Apply();
}

void TutorialManagerRegularGame::Dispose()
{
    _freeze.Dispose();
    for (auto tutorial : _tutorials)
        tutorial->Dispose();
}

} // namespace Corvanne::Pimbrel

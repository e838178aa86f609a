/*
 * Starts the daily challenge tutorial if the profile allows it, and shuts it down when progress is
 * frozen or the menu's container disposes of it.
 */
#include "Modules/Menu/TutorialManagerMeta.hpp"

#include "Game/Tutorial/TutorialProfile.hpp"
#include "Modules/Menu/PlayDailyChallengeTutorial.hpp"

namespace Corvanne::Pimbrel {

void TutorialManagerMeta::Initialize()
{
    _freeze = _profile->OnFreezeProgress().Subscribe([this] { Dispose(); });
    if (_profile->CanStart(_profile->Get(_tutorial->Type())))
        _tutorial->Apply();
}

void TutorialManagerMeta::Dispose()
{
    _freeze.Dispose();
    _tutorial->Dispose();
}

} // namespace Corvanne::Pimbrel

#pragma once

#include "Core/Base/Analytics/Events/DailyChallengeEvents.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Object.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Rules/GameplayTypes.hpp"

namespace Corvanne::Pimbrel {

class SessionProfile;

using Core::DailyChallengeEntry;

// What the menu and the gameplay modules tell each other during one run of the program. It is never saved.
class SessionInfo final : public Object {
public:
    Need<Pimbrel::SessionProfile> SessionProfile{this};
    Gameplay::GameplayMode GameplayMode = Gameplay::GameplayMode::Regular; // what the next gameplay module plays
    Core::DailyChallengeEntry DailyChallengeEntry = Core::DailyChallengeEntry::TabBar;
    bool IsColdStart = true; // until the first menu of the run has started

    // Sets the mode and tells it; writing the member tells nobody.
    void ChangeGameplayMode(Gameplay::GameplayMode mode)
    {
        GameplayMode = mode;
        _modeChanged.Publish(mode);
    }
    const Subject<Gameplay::GameplayMode>& OnModeChanged() const { return _modeChanged; }

private:
    Subject<Gameplay::GameplayMode> _modeChanged;
};

} // namespace Corvanne::Pimbrel

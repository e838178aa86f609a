#pragma once

#include "Core/Panels/IPanel.hpp"
#include "Engine/Container/Need.hpp"
#include "Modules/PanelIds.hpp"

#include <functional>

namespace Corvanne::Core {
class DailyChallengeEventService;
class DailyChallengeProfile;
class Panel;
class TabBarPanel;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class PimbrelEventService;
class PimbrelProfile;
class PimbrelProgressService;
class SessionInfo;

// Turns the game to the daily challenge while its screen is the menu's current one, and back to regular play after.
class DailyChallengePanelController final : public Object {
public:
    using Action = std::function<void()>;

    // Once the tab bar stands. Selected means that the player starts a day's level.
    void Initialize(Action onOpen, Action onClose, Action onSelected);
    void Dispose() { _disposables.Dispose(); }

private:
    void ShowPanel();
    void OnClose();

    Action _onOpen, _onClose;
    Disposables _disposables;
    Need<Core::IPanel<Core::TabBarPanel>> _tabBarPanel{this};
    Need<Core::IPanel<Core::Panel>*, PanelIds::DailyChallenge> _dcPanel{this};
    Need<Core::DailyChallengeProfile> _challengeProfile{this};
    Need<Core::DailyChallengeEventService> _dailyEvents{this};
    Need<PimbrelEventService> _events{this};
    Need<PimbrelProfile> _profile{this};
    Need<PimbrelProgressService> _progress{this};
    Need<SessionInfo> _sessionInfo{this};
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Modules/Menu/PimbrelMenuMainPanel.hpp"
#include "Modules/PanelIds.hpp"

namespace Corvanne::Pimbrel {

class SessionInfo;

// Brings the home screen to life once the menu stands, and hides parts of it while another screen covers them.
class HomePanelController final : public Object {
public:
    void Initialize(HomePanel::LevelSelected onLevelSelected);
    void Begin();
    void PlayButtonEnabled(bool isEnabled);
    void TutorialRootEnabled(bool isEnabled);
    // From now on it reports nothing more.
    void Dispose() { _disposables.Dispose(); }

private:
    HomePanel* Home() const { return dynamic_cast<HomePanel*>(_menuMainPanel->GetPanel()); }

    Need<PimbrelEventService> _events{this};
    Need<Core::IPanel<Core::Panel>, PanelIds::Home> _menuMainPanel{this};
    Need<SessionInfo> _sessionInfo{this};
    Need<PimbrelProgressService> _progress{this};
    Need<Core::IPanel<Core::TabBarPanel>> _tabBarPanel{this};
    Disposables _disposables;
};

} // namespace Corvanne::Pimbrel

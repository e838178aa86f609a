#pragma once

#include "Template/Scripts/Modules/Menu/PimbrelMenuMainPanel.hpp"

namespace Corvanne::Pimbrel {

class SessionInfo;

// Brings the home screen to life once the menu stands, and hides parts of it while another screen covers them.
class HomePanelController final : public Object {
public:
    void Construct(PimbrelEventService& events, Named<Core::IPanel<Core::Panel>, "main_menu_popup"> menuMainPanel,
                   SessionInfo& sessionInfo, PimbrelProgressService& progress,
                   Core::IPanel<Core::TabBarPanel>& tabBarPanel);

    void Initialize(HomePanel::LevelSelected onLevelSelected);
    void PlayButtonEnabled(bool isEnabled);
    void TutorialRootEnabled(bool isEnabled);
    // From now on it reports nothing more.
    void Dispose() { _disposables.Dispose(); }

private:
    HomePanel* Home() const { return dynamic_cast<HomePanel*>(_menuMainPanel->GetPanel()); }

    PimbrelEventService* _events = nullptr;
    Core::IPanel<Core::Panel>* _menuMainPanel = nullptr;
    SessionInfo* _sessionInfo = nullptr;
    PimbrelProgressService* _progress = nullptr;
    Core::IPanel<Core::TabBarPanel>* _tabBarPanel = nullptr;
    Disposables _disposables;
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Core/Base/Modules/ModuleRoles.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Game/Services/LinkNavigatorInstruction.hpp"

namespace Corvanne::Core {
class PanelHelper;
class QuellonService;
class SocialConfig;
class TabBarPanel;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class SessionInfo;

// Goes to a screen of the menu, or asks for the offer that a link names.
class MetaNavigationProvider final : public Object,
                                     public INavigationProvider,
                                     public IInitializable,
                                     public IDisposable {
public:
    void GoTo(const LinkTarget& target) override;
    void Initialize() override { _use = _navigatorInstruction->Use(*this); }
    void Dispose() override { _use.Dispose(); }

private:
    Task<> GoToScreen(std::string id);
    Task<> GoToSpot(std::string spot);
    // These answer false when the menu is over.
    Task<bool> WaitForTabBar();
    Task<bool> ClearTheWay();
    // A question that nobody needs to answer doesn't keep the player from going on.
    Task<> TryCloseOtherPopups();

    Subscription _use;
    Need<LinkNavigatorInstruction> _navigatorInstruction{this};
    Need<Core::IPanel<Core::TabBarPanel>> _tabBar{this};
    Need<Core::PanelHelper> _panelHelper{this};
    Need<Core::QuellonService> _quellon{this};
    Need<Core::SocialConfig> _socialConfig{this};
    Need<SessionInfo> _sessionInfo{this};
    Need<Core::ModuleLifetime> _lifetime{this};
};

} // namespace Corvanne::Pimbrel

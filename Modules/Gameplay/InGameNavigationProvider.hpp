/*
 * Takes the links that arrive during a level, from Initialize to Dispose, and turns them into an
 * exit to the menu. The level itself is ended by OrderPlayer.
 */
#pragma once

#include "Core/Base/Modules/ModuleRoles.hpp"
#include "Game/Services/LinkNavigatorInstruction.hpp"

namespace Corvanne::Core {
class PanelHelper;
}

namespace Corvanne::Pimbrel {

class OrderPlayer;
class ScreenWatch;

// Leaves a level for the menu, which then goes where the link leads.
class InGameNavigationProvider final : public Object,
                                       public INavigationProvider,
                                       public IInitializable,
                                       public IDisposable {
public:
    // Returns at once; the wait for a free screen runs on by itself.
    void GoTo(const LinkTarget& target) override { Detach(GoToMeta(target)); }
    void Initialize() override { _use = _navigatorInstruction->Use(*this); }
    void Dispose() override { _use.Dispose(); }

private:
    Task<> GoToMeta(LinkTarget target);
    bool IsPromoShown() const;

    // Holds the registration made in Initialize, so it has to live until Dispose.
    Subscription _use;
    Need<LinkNavigatorInstruction> _navigatorInstruction{this};
    Need<LaunchSourceHelper> _launchSourceHelper{this};
    Need<OrderPlayer> _player{this};
    Need<ScreenWatch> _screen{this};
    Need<Core::PanelHelper> _panels{this};
    Need<Core::ModuleLifetime> _lifetime{this};
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Core/Panels/PanelIds.hpp"

namespace Corvanne::Core {

class BannerBackground;
class ConfigService;
class DebugOrbiskProfile;
class QuellonConfig;
class QuellonService;
class Wallet;
struct IAdsMediator;
template <class TPanel>
class IPanel;

// Shows the strip behind the banner for as long as the game wants a banner, whether one was found or not: so screens
// don't jump. Players who paid to have no advertisements don't see it.
class BannerBackgroundEnabler final : public Service {
protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void Refresh();
    Task<> FollowTarget();
    Task<> Show();
    void UpdatePanel(BannerBackground& panel) const;

    bool _targetVisibility = false;
    bool _visibilityTransitionInProgress = false;
    Subscription _closing;

    Need<IPanel<BannerBackground>, PanelIds::BannerBackground> _background{this};
    Need<QuellonConfig> _config{this};
    Need<DebugOrbiskProfile*> _debugProfile{this};
    Ready<IAdsMediator> _mediator{this};
    Ready<Wallet> _wallet{this};
    Ready<QuellonService> _quellon{this};
    After<ConfigService> _after{this};
};

} // namespace Corvanne::Core

#pragma once

#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Modules/PanelIds.hpp"

namespace Corvanne::Core {
class CommonProfile;
struct IModuleHistory;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class GameplayResultPopupBase;
class PimbrelGameplayConfig;
class ScreenWatch;
struct IGameplayPauseController;

// Pauses a level when the player leaves the program, and tells the pause for how long that was.
class HotSessionPause final : public Object, public IDisposable {
public:
    void Construct() override;
    void Dispose() override { _subscriptions.Dispose(); }

private:
    void OnFocusLost();
    void OnFocusGained();

    Need<Core::CommonProfile> _profile{this};
    Need<ScreenWatch> _screen{this};
    Need<PimbrelGameplayConfig> _config{this};
    Need<IGameplayPauseController> _controller{this};
    Need<Core::IPanel<GameplayResultPopupBase>, PanelIds::Pause> _pausePopup{this};
    Need<Core::IPanel<Core::Panel>, Core::QuellonConfig::InterInformPanel> _interPanel{this};
    bool _isModuleLoaded = false;
    Disposables _subscriptions;
    Need<Core::IModuleHistory> _history{this};
};

} // namespace Corvanne::Pimbrel

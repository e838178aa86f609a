/*
 * Declares an object that reacts to the program losing and regaining focus during a level, and
 * works with a pause controller and the pause popup.
 */
#pragma once

#include "Core/UI/Panels/Loaders/IPanel.hpp"

namespace Corvanne::Core {
class CommonProfile;
struct IModuleHistory;
class PanelHelper;
class QuellonService;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

using namespace Engine;

class GameplayResultPopupBase;
class PimbrelGameplayConfig;
struct IGameplayPauseController;

// Pauses a level when the player leaves the program, and tells the pause for how long that was.
class HotSessionPause final : public Object {
public:
    // Has to run before either focus handler, as the pointers below are null until set. The name
    // picks the pause popup among popups of the same type; history alone has no field to keep it.
    void Construct(Core::CommonProfile& profile, Core::IModuleHistory& history, Core::PanelHelper& panels,
                   Core::QuellonService& quellon, PimbrelGameplayConfig& config, IGameplayPauseController& controller,
                   Named<Core::IPanel<GameplayResultPopupBase>, "pause_popup"> pausePopup);

private:
    void OnFocusLost();
    void OnFocusGained();

    Core::CommonProfile* _profile = nullptr;
    Core::PanelHelper* _panels = nullptr;
    Core::QuellonService* _quellon = nullptr;
    PimbrelGameplayConfig* _config = nullptr;
    IGameplayPauseController* _controller = nullptr;
    Core::IPanel<GameplayResultPopupBase>* _pausePopup = nullptr;
    bool _isModuleLoaded = false;
    Disposables _subscriptions;
};

} // namespace Corvanne::Pimbrel

/*
 * Listens to the program's focus: losing it opens the pause through the controller, and regaining
 * it gives the open pause popup the seconds since PauseTime. Both are skipped while
 * AutoPauseEnabled is off or the inter panel is showing.
 */
#include "Modules/Gameplay/HotSessionPause.hpp"

#include "Core/Base/Modules/IModuleHistory.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Engine/Application.hpp"
#include "Game/Configs/PimbrelGameplayConfig.hpp"
#include "Game/Services/ScreenWatch.hpp"
#include "Modules/Gameplay/OrderPlayer.hpp"
#include "Modules/Gameplay/Panels/PimbrelPausePopup.hpp"

namespace Corvanne::Pimbrel {

void HotSessionPause::Construct()
{
    _subscriptions += _history->OnModuleLoaded().Subscribe([this](Container&) { _isModuleLoaded = true; });
    _subscriptions += Application::Focus().SubscribeChanges([this](bool hasFocus) {
        // An advertisement takes the focus, too.
        if (_config->AutoPauseEnabled && _interPanel->State() != Core::PanelLoaderState::Showing)
            hasFocus ? OnFocusGained() : OnFocusLost();
    });
}

void HotSessionPause::OnFocusLost()
{
    // With a popup or campaign on the screen, no pause is laid over it.
    if (_isModuleLoaded && _screen->IsFree(OnScreen::Popups | OnScreen::Campaigns))
        _controller->OnGameplayPause();
}

void HotSessionPause::OnFocusGained()
{
    auto popup = dynamic_cast<PimbrelPausePopup*>(_pausePopup->GetPanel());
    if (!popup || !_profile->PauseTime)
        return;
    // The clock of the machine may have been put back meanwhile.
    auto away = (Utilities::DateTime(Time::UtcNow()) - *_profile->PauseTime).TotalSeconds();
    // An away time of -30 seconds gives 0, and 12.7 is cut to 12.
    popup->UpdateAwaitTime(std::max(0, static_cast<int>(away)));
}

} // namespace Corvanne::Pimbrel

/*
 * Answers the Back key with the exit popup once a module has been loaded; before that a press does
 * nothing. The answer is logged in both cases, and only Ok leads on to Quit(), one frame later.
 */
#include "Core/Panels/SystemPanels/ExitService.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/AppEvents.hpp"
#include "Core/Base/Device/NativeService.hpp"
#include "Core/Base/Modules/IModuleHistory.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/PanelIds.hpp"
#include "Core/Panels/SystemPanels/ExitPopup.hpp"

namespace Corvanne::Core {

void ExitService::Construct()
{
    _modules = _moduleHistory->OnModuleLoaded().Subscribe([this](Container&) { _isAnyModuleLoaded = true; });
    _backKey = _navigationStack->Subscribe([this](int) {
        if (_isAnyModuleLoaded)
            Detach(OnExitPopupAsync());
    });
}

Task<> ExitService::OnExitPopupAsync()
{
    auto& loader = _container->Resolve<IPanel<ExitPopup>>(PanelIds::Exit);
    // Every press starts a new task, so this check keeps a second press from opening the popup
    // again while it is loading or shown.
    if (loader.State() != PanelLoaderState::Unloaded)
        co_return;
    auto popup = co_await loader.LoadPanel();
    auto result = co_await popup->ShowAndWaitForResult();
    using Action = ExitPopupEvent::ActionType;
    _analyticsService->LogEvent(ExitPopupEvent(result == Popup::Result::Ok ? Action::Exit : Action::Cancel));
    if (result != Popup::Result::Ok)
        co_return;
    co_await NextFrame();
    _nativeService->Quit();
}

} // namespace Corvanne::Core

/*
 * Asks for confirmation when Back is pressed and quits if the player agrees: the first loaded
 * module installs the Back handler, and each press then starts a detached popup flow.
 */
#include "Core/App/ExitPopup/ExitService.hpp"

#include "Core/Analytics/AnalyticsService.hpp"
#include "Core/Analytics/Events/AppEvents.hpp"
#include "Core/App/ExitPopup/ExitPopup.hpp"
#include "Core/App/Modules/IModuleHistory.hpp"
#include "Core/App/Native/NativeService.hpp"
#include "Core/UI/Panels/Loaders/IPanel.hpp"
#include "Core/UI/Panels/PanelIds.hpp"

namespace Corvanne::Core {

void ExitService::Construct()
{
    _firstModule = _moduleHistory->OnModuleLoaded().Subscribe([this](Container&) { OnModuleLoaded(); });
}

void ExitService::OnModuleLoaded()
{
    // Disposing the subscription makes this a one-time step; otherwise every later module would
    // subscribe to Back again.
    _firstModule.Dispose();
    _backKey = _navigationStack->Subscribe([this](int) { Detach(OnExitPopupAsync()); });
}

Task<> ExitService::OnExitPopupAsync()
{
    auto& loader = _container->Resolve<IPanel<ExitPopup>>(PanelIds::Exit);
    // A second press while the popup is loading or open ends here, so there is one popup and one
    // logged answer.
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

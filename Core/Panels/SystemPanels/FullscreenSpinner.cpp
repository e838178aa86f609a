/*
 * Counts those who need the spinner: the first hold blocks the Back key, and the last release
 * frees it and hides the panel.
 */
#include "Core/Panels/SystemPanels/FullscreenSpinner.hpp"

#include "Core/Panels/Panel.hpp"

namespace Corvanne::Core {

Task<std::shared_ptr<Subscription>> FullscreenSpinner::ShowAsDisposable()
{
    if (_counter++ == 0)
        _backButton = _navigationStack->Subscribe([](int) {});
    // The hold is made before the wait, so an exception from ShowSpin() destroys it and the count
    // goes down again.
    auto hold = std::make_shared<Subscription>([this, keepAlive = Share(*this)] { Release(); });
    if (_systemView->Spinner().State() == PanelLoaderState::Unloaded)
        co_await ShowSpin(); // a failure gives the hold back
    co_return hold;
}

Task<> FullscreenSpinner::ShowSpin()
{
    auto& spinner = _systemView->Spinner();
    auto panel = co_await spinner.LoadPanel();
    // With nobody left after the load, the panel is unloaded without being shown.
    if (_counter == 0)
        co_return spinner.UnloadPanel();
    panel->InstantShow = panel->InstantHide = true;
    co_await panel->ShowAsync();
}

void FullscreenSpinner::Release()
{
    if (--_counter)
        return;
    _backButton.Dispose();
    if (auto panel = _systemView->Spinner().GetPanel(); panel && IsShownOrShowing(panel->State()))
        panel->Hide();
}

} // namespace Corvanne::Core

/*
 * Shows and hides the views that cover the game: the splashes, the loading panel and the consent
 * background. Each is loaded before it is shown, and hiding acts only on a view that is in the
 * Showing state.
 */
#include "Core/Panels/SystemView/SystemView.hpp"

#include "Core/Panels/SystemView/ISplashWithProgress.hpp"
#include "Core/Panels/SystemView/LoadingPanel.hpp"

namespace Corvanne::Core {

namespace {

bool IsShowing(const SystemView::View& view) { return view.State() == PanelLoaderState::Showing; }

} // namespace

Task<> SystemView::ReleaseStaticLogo()
{
    std::exception_ptr failure;
    try {
        auto splash = co_await _appSplash->LoadPanel();
        splash->InstantShow = true;
        co_await splash->ShowAsync();
    } catch (...) {
        failure = std::current_exception();
    }
    // A failure above is kept until the static splash has been told to hide, and then reaches the
    // caller.
    if (auto first = _staticSplash->GetPanel())
        first->Hide(); // in any case: it would cover the game for good
    if (failure)
        std::rethrow_exception(failure);
}

Task<> SystemView::ShowLoading(float averageLoadTime)
{
    auto panel = co_await _loading->LoadPanel();
    // Set between loading and showing, so that the panel can choose its screen by it.
    if (auto loading = dynamic_cast<LoadingPanel*>(panel))
        loading->AverageLoadingTime = averageLoadTime;
    co_await panel->ShowAsync();
}

Task<> SystemView::HideLoading()
{
    // The app splash goes first, and one call hides only one of the two views.
    if (IsShowing(*_appSplash)) {
        if (auto progress = dynamic_cast<ISplashWithProgress*>(_appSplash->GetPanel()))
            co_await progress->WaitForFinishProgress();
        // The panel is asked for again, because it may have gone during the wait.
        if (auto splash = _appSplash->GetPanel())
            co_await splash->HideAsync();
    } else if (IsShowing(*_loading)) {
        if (auto loading = dynamic_cast<LoadingPanel*>(_loading->GetPanel()))
            co_await loading->WaitMinimumDelay();
        if (auto panel = _loading->GetPanel())
            co_await panel->HideAsync();
    }
}

Task<> SystemView::ShowBackground()
{
    if (IsShowing(*_consentBackground))
        co_return;
    auto panel = co_await _consentBackground->LoadPanel();
    co_await panel->ShowAsync();
}

Task<> SystemView::HideBackground()
{
    if (IsShowing(*_consentBackground))
        co_await _consentBackground->GetPanel()->HideAsync();
}

} // namespace Corvanne::Core

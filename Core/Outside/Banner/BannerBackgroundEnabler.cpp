/*
 * Works out whether the strip should be seen whenever the subscription, the purchase against
 * advertisements or the need for a banner changes. Refresh only sets the target; one run of
 * FollowTarget at a time then shows or hides the panel until its state agrees. A new screen size
 * just lays out the loaded panel afresh.
 */
#include "Core/Outside/Banner/BannerBackgroundEnabler.hpp"

#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Money/Campaigns/DebugOrbiskProfile.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Outside/Banner/BannerBackground.hpp"
#include "Core/Panels/Advertisement/IAdsMediator.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Engine/Screen.hpp"

namespace Corvanne::Core {

Task<> BannerBackgroundEnabler::InitializeAsync(std::stop_token)
{
    auto refresh = [this](auto&&) { Refresh(); };
    AddDisposer(_wallet->Subscription.Status().SubscribeChanges(refresh));
    AddDisposer(_wallet->NonConsumables.Get(NonConsumableType::NoAds).SubscribeChanges(refresh));
    AddDisposer(_mediator->IsBannerRequired().Subscribe(refresh));
    AddDisposer(Screen::SizeChanged().SubscribeChanges([this](auto&&) {
        if (auto panel = _background->GetPanel())
            UpdatePanel(*panel);
    }));
    return FinishedTask();
}

void BannerBackgroundEnabler::Refresh()
{
    // While the debug profile has the banner's spot switched off, the last target stands.
    if (_debugProfile && !_debugProfile->IsSpotEnabled(_config->BannerDefaultEvent))
        return;
    // Either purchase alone is enough to keep the strip away, even with a banner required and a
    // height of 150.
    _targetVisibility = _mediator->IsBannerRequired() && _mediator->BannerHeight() > 0 &&
                        !_wallet->NonConsumables.Get(NonConsumableType::NoAds) && !_wallet->Subscription.IsActive();
    if (!_visibilityTransitionInProgress)
        Detach(FollowTarget());
}

// A change of mind while the strip comes or goes is followed afterwards.
Task<> BannerBackgroundEnabler::FollowTarget()
{
    _visibilityTransitionInProgress = true;
    // Clears the flag however the coroutine ends, by an exception too; left set, it would keep
    // Refresh from ever starting another run.
    Subscription end([this] { _visibilityTransitionInProgress = false; });
    // The target is read anew after each wait: if it turns false during Show, the next pass finds
    // the panel showing and hides it.
    while (_targetVisibility != (_background->State() == PanelLoaderState::Showing)) {
        if (_targetVisibility)
            co_await Show();
        else
            co_await _background->GetPanel()->HideAsync();
    }
}

Task<> BannerBackgroundEnabler::Show()
{
    auto panel = co_await _background->LoadPanel();
    _closing = panel->OnCloseButtonClicked().Subscribe(
        [this] { Detach(_quellon->RequestCampaign(QuellonConfig::BannerCloseButtonEvent)); });
    // Height and colours are set before the panel is shown, so that it doesn't appear with earlier
    // ones.
    UpdatePanel(*panel);
    co_await panel->ShowAsync();
}

void BannerBackgroundEnabler::UpdatePanel(BannerBackground& panel) const
{
    panel.SetHeight(static_cast<float>(_mediator->BannerHeight()));
    panel.SetColor(_mediator->BannerBackgroundColor(), _mediator->BannerCloseColor());
    panel.SetVisibleCloseBannerButton(_config->VisibleCloseBannerButton);
}

} // namespace Corvanne::Core

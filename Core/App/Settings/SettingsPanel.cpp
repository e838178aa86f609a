/*
 * Runs the settings popup: its switches write to the profile, and its buttons lead to the social,
 * purchase, campaign and consent services. Each control is checked before use, so a scene may
 * leave out any of them. Subscriptions gather in _disposers, except the click on the remove-ads
 * button, which is renewed whenever the offer is looked at again. Work that takes time runs in
 * detached coroutines. Those that show a form or popup in place of this panel go through
 * ShowInstead, which admits one at a time.
 */
#include "Core/App/Settings/SettingsPanel.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/AppEvents.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/CampaignAds.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Money/Purchases/PurchasesService.hpp"
#include "Core/Money/Social/SocialService.hpp"
#include "Core/Outside/Consent/UsercentricsConsent.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"
#include "Core/Panels/SystemPanels/InfoPanel.hpp"
#include "Engine/Application.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(SettingsPanel);

void SettingsPanel::Describe(MemberTable& table)
{
    using P = SettingsPanel;
    Popup::Describe(table);
    table.Member("SoundInvoker", &P::_soundInvoker);
    table.Member("HapticInvoker", &P::_hapticInvoker);
    table.Member("MusicToggle", &P::_musicToggle);
    table.Member("SoundToggle", &P::_soundToggle);
    table.Member("HapticToggle", &P::_hapticToggle);
    table.Member("HapticRow", &P::_hapticRow);
    table.Member("ShareButton", &P::_shareButton);
    table.Member("RateUsButton", &P::_rateUsButton);
    table.Member("ContactUsButton", &P::_contactUsButton);
    table.Member("TermsButton", &P::_termsButton);
    table.Member("PrivacyButton", &P::_privacyButton);
    table.Member("RestorePurchasesButton", &P::_restorePurchasesButton);
    table.Member("RemoveAdsButton", &P::_removeAdsButton);
    table.Member("GoogleConsentButton", &P::_googleConsentButton);
}

void SettingsPanel::Initialize()
{
    Popup::Initialize();
    // The switches get their values before anyone listens to them.
    RefreshToggles();
    BindToggles();
    BindButtons();
    RefreshRemoveAds();
    // A purchase may free the player of ads while the panel is open, so the offer is checked again
    // after each one.
    _disposers += _purchases->OnPurchaseFinished().Subscribe([this](const PurchaseOutcome&) { RefreshRemoveAds(); });
    // The check may take a while, so opening doesn't wait for it; the token lets it be cancelled
    // along with the panel's subscriptions.
    Detach(RefreshConsentButton(_disposers.Token()));
    _analytics->LogEvent(SettingsOpenEvent());
}

void SettingsPanel::DeInitialize()
{
    Popup::DeInitialize();
    // This subscription isn't in _disposers, so it has to be released by itself.
    _removeAdsClick.Dispose();
    _analytics->LogEvent(SettingsCloseEvent());
}

void SettingsPanel::Enabled()
{
    // Becoming active before the panel is shown needs no refresh, since Initialize does that.
    if (IsShownOrShowing(State()))
        RefreshToggles();
}

// ---- Switches

void SettingsPanel::RefreshToggles()
{
    auto show = [](const Handle<Toggle>& toggle, bool isOn) {
        // Set silently, or the listeners from BindToggles would write the value back and play a
        // click that nobody caused.
        if (toggle)
            toggle->IsOn.SetSilently(isOn);
    };
    show(_musicToggle, !IsMuted(_profile->Music));
    show(_soundToggle, !IsMuted(_profile->Sounds));
    show(_hapticToggle, _profile->Vibrations);
    // The whole row is hidden on a device that can't vibrate.
    if (_hapticRow)
        _hapticRow->SetActive(_vibration->Supported());
}

void SettingsPanel::BindToggles()
{
    auto stateOf = [](bool isOn) { return isOn ? AudioState::Enabled : AudioState::Muted; };
    auto click = [this] {
        if (_soundInvoker)
            _soundInvoker->InvokeAudio();
    };
    Connect(_musicToggle, [=, this](bool isOn) {
        // The profile is changed before the click is played, so the sound is requested under the
        // new setting. The other two switches keep the same order.
        _profile->Music = stateOf(isOn);
        click();
    });
    Connect(_soundToggle, [=, this](bool isOn) {
        _profile->Sounds = stateOf(isOn);
        click();
    });
    Connect(_hapticToggle, [=, this](bool isOn) {
        _profile->Vibrations = isOn;
        click();
        if (_hapticInvoker)
            _hapticInvoker->InvokeHaptic();
    });
}

void SettingsPanel::Connect(const Handle<Toggle>& toggle, std::function<void(bool)> change)
{
    if (toggle)
        _disposers += toggle->IsOn.SubscribeChanges(std::move(change));
}

// ---- Buttons

void SettingsPanel::BindButtons()
{
    Connect(_shareButton, [this] { Detach(_social->OpenShareApp()); });
    // Only the rating popup goes through ShowInstead here; the other social actions leave this
    // panel standing.
    Connect(_rateUsButton,
            [this] { Detach(ShowInstead([this] { return Ignore(_social->OpenRateUsPopup(DestroyToken())); })); });
    Connect(_contactUsButton, [this] { Detach(_social->OpenContactUs(ContactSource::Settings, DestroyToken())); });
    Connect(_termsButton, [this] { _social->OpenTermsOfUse(); });
    Connect(_privacyButton, [this] { _social->OpenPrivacyPolicy(); });
    auto offer = [](const Handle<Button>& button, bool isOffered) {
        if (button)
            button->GetNode().SetActive(isOffered);
    };
    offer(_shareButton, _social->CanShare());
    offer(_contactUsButton, _social->CanContactUs());
    // Other stores bring back by themselves what was bought.
    offer(_restorePurchasesButton, Application::Platform() == PlatformKind::IPhone);
    Connect(_restorePurchasesButton, [this] { Detach(RestorePurchases()); });
}

void SettingsPanel::Connect(const Handle<Button>& button, std::function<void()> click)
{
    if (button)
        _disposers += button->Clicked().Subscribe(std::move(click));
}

void SettingsPanel::RefreshRemoveAds()
{
    // A campaign may end when the panel has gone.
    if (!_removeAdsButton || !IsShownOrShowing(State()))
        return;
    bool isOffered = !_ads->IsFreeOfAds() && _quellon->CampaignFor(QuellonConfig::NoAds);
    _removeAdsButton->GetNode().SetActive(isOffered);
    // The old click is released before a new one is made. Otherwise each refresh would add a
    // handler, and one tap would start several requests.
    _removeAdsClick.Dispose();
    if (isOffered)
        _removeAdsClick = _removeAdsButton->Clicked().Subscribe([this] { Detach(RemoveAds()); });
}

Task<> SettingsPanel::RefreshConsentButton(std::stop_token untilHidden)
{
    if (!_googleConsentButton)
        co_return;
    auto& node = _googleConsentButton->GetNode();
    // Hidden until the answer is there, so the button doesn't show where no consent is required.
    node.SetActive(false);
    if (!co_await _consent->CheckRequiredAtLocationAsync(untilHidden))
        co_return;
    node.SetActive(true);
    // The click is bound only after a positive answer, and this runs once per opening, so it can't
    // be bound twice.
    Connect(_googleConsentButton,
            [this] { Detach(ShowInstead([this] { return _consent->ShowPrivacyOptionsForm(DestroyToken()); })); });
}

// The function is taken by value: the coroutine keeps its own copy, which must outlast the waits
// below.
Task<> SettingsPanel::ShowInstead(std::function<Task<>()> other)
{
    // A second tap while another popup is coming or open finds true here and does nothing.
    if (std::exchange(_isReplaced, true))
        co_return;
    // It resets the flag however the coroutine ends, by return, exception or cancellation. Being
    // declared before aside, it is destroyed after it, so a new request is accepted only when that
    // handle has gone.
    Subscription back([this] { _isReplaced = false; });
    co_await WaitWhile([this] { return State() == PanelState::Showing; }, DestroyToken()); // it still grows
    auto aside = StandAside();
    co_await other();
}

Task<> SettingsPanel::RemoveAds()
{
    for (bool again = true; again;) {
        auto result = co_await _quellon->RequestCampaign(QuellonConfig::NoAds);
        // Another round needs both one of these two failures and the player's wish to retry. Any
        // other result makes both sides false and ends the loop without a message.
        again = (result == CampaignResult::NoInternet && co_await ShowError(ErrorType::NoInternet)) ||
                (result == CampaignResult::Failed && co_await ShowError(ErrorType::Failed));
    }
    RefreshRemoveAds();
}

Task<> SettingsPanel::RestorePurchases()
{
    using enum RestorePurchasesResult;
    for (bool again = true; again;) {
        auto result = co_await _purchases->RestorePurchases();
        // Another purchase or restore is under way, so the tap is ignored without a message.
        if (result == PurchasingIsBusy)
            co_return;
        // Finding nothing to restore isn't an error: it gets the same info panel with another
        // text, and no retry is offered.
        if (result == RestoreSuccessful || result == NothingRestore) {
            auto info = co_await _infoPanel->LoadPanel();
            co_await info->ShowAndWaitForResult(
                {"restore", result == RestoreSuccessful ? "restored.successfully" : "nothing.to.restore", "ok"});
            co_return RefreshRemoveAds();
        }
        // Whatever is left counts as a failure, and only a missing connection has its own message.
        again = co_await ShowError(result == NoInternet ? ErrorType::NoInternet : ErrorType::Failed);
    }
}

Task<bool> SettingsPanel::ShowError(ErrorType type)
{
    auto panel = co_await _errorPanel->LoadPanel();
    // Only Retry gives true; any other way of closing the panel ends the caller's loop.
    co_return co_await panel->ShowAndWaitForResult(type) == ErrorResult::Retry;
}

} // namespace Corvanne::Core

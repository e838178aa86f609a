#pragma once

#include "Core/Base/Audio/AudioInvoker.hpp"
#include "Core/Base/Device/VibrationService.hpp"
#include "Core/Panels/PanelIds.hpp"
#include "Core/Panels/Popup.hpp"
#include "Engine/Widgets/Toggle.hpp"

namespace Corvanne::Core {

class AnalyticsService;
class CampaignAds;
class CommonProfile;
class ErrorPanel;
class InfoPanel;
class PurchasesService;
class QuellonService;
class SocialService;
class UsercentricsConsent;
enum class ErrorType;
template <class TPanel>
class IPanel;

// The player's switches, and the ways from the game to its makers. The layout decides which of them there are.
class SettingsPanel : public Popup {
public:
    void Enabled() override;
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void DeInitialize() override;

private:
    void RefreshToggles();
    void BindToggles();
    void BindButtons();
    void Connect(const Handle<Toggle>& toggle, std::function<void(bool)> change);
    void Connect(const Handle<Button>& button, std::function<void()> click);

    // The button is there only while there is a campaign that sells a game without advertisements.
    void RefreshRemoveAds();
    Task<> RemoveAds();
    // The same for the privacy settings, where players must have them.
    Task<> RefreshConsentButton(std::stop_token untilHidden);
    Task<> RestorePurchases();
    // Another window of nearly the same size, one at a time.
    Task<> ShowInstead(std::function<Task<>()> other);
    // True if the player wants to try again.
    Task<bool> ShowError(ErrorType type);

    Handle<AudioInvoker> _soundInvoker;
    Handle<HapticInvoker> _hapticInvoker;
    Handle<Toggle> _musicToggle, _soundToggle, _hapticToggle;
    Handle<Node> _hapticRow; // goes with the switch on devices that can't vibrate
    Handle<Button> _shareButton, _rateUsButton, _contactUsButton, _termsButton, _privacyButton, _restorePurchasesButton,
        _removeAdsButton, _googleConsentButton;
    Subscription _removeAdsClick;
    bool _isReplaced = false;

    Need<AnalyticsService> _analytics{this};
    Need<CommonProfile> _profile{this};
    Need<VibrationService> _vibration{this};
    Need<SocialService> _social{this};
    Need<UsercentricsConsent> _consent{this};
    Need<QuellonService> _quellon{this};
    Need<CampaignAds> _ads{this};
    Need<PurchasesService> _purchases{this};
    Need<IPanel<ErrorPanel>, PanelIds::Error> _errorPanel{this};
    Need<IPanel<InfoPanel>, PanelIds::Info> _infoPanel{this};
};

} // namespace Corvanne::Core

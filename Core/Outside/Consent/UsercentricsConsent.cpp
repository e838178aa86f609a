/*
 * Gets from the platform whether the player has to be asked, shows its window when that is due and
 * passes the answers on to Firebase and attribution. InitializePlatform waits a limited time for
 * AskPlatform, which fills _readyStatus; the steps after it read the country and the requirement
 * there. An answer goes from ShowFirstLayer through Apply to TellOthers, both at the start and
 * from the settings. Without a status the start falls back on the profile, while the settings try
 * once more and then show an error.
 */
#include "Core/Outside/Consent/UsercentricsConsent.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Config/RemoteConfigService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/DataConsent.hpp"
#include "Core/Money/Campaigns/SdkReport.hpp"
#include "Core/Outside/Attribution/IAdjustSdk.hpp"
#include "Core/Outside/Consent/Gdpr.hpp"
#include "Core/Outside/Firebase/IFirebase.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/Localization/StringTableLocalizer.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"
#include "Core/Panels/SystemPanels/FullscreenSpinner.hpp"

namespace Corvanne::Core {

Task<> UsercentricsConsent::InitializeAsync(std::stop_token)
{
    // Terminate stops this token, which ends the waits of the start.
    auto token = _termination.get_token();
    if (!co_await InitializePlatform(token)) {
        // What was answered in earlier runs holds. Whoever hasn't answered has given nothing.
        if (_profile->Gdpr != GdprState::Applied || _profile->ConsentStatus == ConsentInteraction::NoInteraction)
            Apply({{UsercentricsConsentConstants::FirebaseVendorId, DataConsent::IsGiven(*_profile)},
                   {UsercentricsConsentConstants::AdjustVendorId, DataConsent::IsGiven(*_profile)}});
        co_return;
    }
    // The last answers hold in every run; the one to the terms may be new.
    if (_profile->ConsentStatus == ConsentInteraction::AcceptAll || !MayAskAgain() ||
        !_readyStatus->IsRequiredAtLocation)
        co_return Apply(_readyStatus->Consents);
    // A reference into the profile: it picks the source of the event first and takes the new date
    // afterwards.
    auto& last = _profile->LastPresentationConsentData;
    co_await ShowFirstLayer(last ? ConsentSource::Repeat : ConsentSource::AppLaunch);
    last = Utilities::DateTime(Time::UtcNow());
    _profile->PresentationConsentCount = _profile->PresentationConsentCount + 1;
    // ShowFirstLayer has saved already, but before the date and the count were set. A show from
    // the settings changes neither.
    _profile->Save();
}

void UsercentricsConsent::Terminate()
{
    _termination.request_stop();
    Service::Terminate();
}

// Someone never asked may always be asked. After that both limits must allow it: with
// MaxRequestAttempts 3 a count of 3 still passes and 4 doesn't, and with RequestAfterDays 1 a show
// 20 hours ago is too recent.
bool UsercentricsConsent::MayAskAgain() const
{
    auto& last = _profile->LastPresentationConsentData;
    auto& repeat = _config->ConsentRequestRepeat;
    if (!last)
        return true;
    auto passed = Utilities::DateTime(Time::UtcNow()) - *last;
    return _profile->PresentationConsentCount <= repeat.MaxRequestAttempts &&
           passed.TotalDays() >= repeat.RequestAfterDays;
}

// ---- The platform

Task<bool> UsercentricsConsent::InitializePlatform(std::stop_token token)
{
    if (!_readyStatus) {
        // A request that outlasted an earlier time limit is still running and is waited for again;
        // only one that ended without a status is replaced by a new one.
        if (!_initialization || _initialization.IsFinished())
            _initialization = AskPlatform();
        auto end = Time::UnscaledNow() + _config->ConsentInitializeTimeout;
        co_await WaitUntil([=, this] { return _initialization.IsFinished() || Time::UnscaledNow() >= end; }, token);
    }
    // Tells by the status, not by the end of the task, because AskPlatform also ends normally
    // after a failure.
    co_return _readyStatus.has_value();
}

Task<> UsercentricsConsent::AskPlatform()
{
    try {
        _readyStatus = co_await _platform->Initialize(_config->RulesetID);
        bool mustAnswer = _readyStatus->IsRequiredAtLocation;
        // Stores the new value and compares the former one, so the others hear of it only when the
        // requirement has changed.
        if (std::exchange(_profile->MustAnswerAboutData, mustAnswer) != mustAnswer)
            TellOthers();
    } catch (const std::exception& failure) {
        // The failure stops here and leaves _readyStatus empty, which lets a later call start
        // over.
        LogError(fmt::format("The consent platform can't start: {}", failure.what()));
    }
}

// The answer counts even if whoever asked is gone by then.
Task<> UsercentricsConsent::ShowFirstLayer(ConsentSource source)
{
    auto response = co_await WaitFor(_platform->ShowFirstLayer(), _termination.get_token());
    _analytics->LogEvent(CmpShowEvent(Utilities::EnumName(response.Interaction), source));
    if (response.Interaction != ConsentInteraction::NoInteraction) // else the former answer holds, if there is one
        _profile->ConsentStatus = response.Interaction;
    Apply(response.Consents);
    TellOthers();
}

void UsercentricsConsent::TellOthers() const
{
    _profile->Save();
    // The value of Gdpr is the same, but its subscribers, such as FacebookInstaller, work out the
    // whole consent again when they are called.
    _profile->Gdpr.Notify();
    TellSdk([this] { Orbisk::OrbiskManager::TrackGdprAccessState(DataConsent::IsGiven(*_profile)); });
}

// Without the terms there is no consent, whatever the platform says.
void UsercentricsConsent::Apply(const ServiceConsents& consents) const
{
    for (auto& consent : consents) {
        bool isGiven = consent.Status && _profile->Gdpr == GdprState::Applied;
        // Services with other ids are passed over.
        if (consent.TemplateId == UsercentricsConsentConstants::FirebaseVendorId)
            _firebase->SetConsent(isGiven);
        else if (consent.TemplateId == UsercentricsConsentConstants::AdjustVendorId)
            _attribution->SetConsent(isGiven, !_readyStatus || IsCountryInEea(_readyStatus->CountryCode));
    }
}

// Compares exactly: "NO" is found, while "no", "CH" and an empty code are not. Apply takes the
// player to be inside as long as there is no status.
bool UsercentricsConsent::IsCountryInEea(std::string_view country)
{
    constexpr std::string_view countries[] = {"AT", "BE", "BG", "HR", "CY", "CZ", "DK", "EE", "FI", "FR",
                                              "DE", "GR", "HU", "IS", "IE", "IT", "LV", "LI", "LT", "LU",
                                              "MT", "NL", "NO", "PL", "PT", "RO", "SK", "SI", "ES", "SE"};
    return std::ranges::find(countries, country) != std::end(countries);
}

// ---- From the settings

Task<bool> UsercentricsConsent::CheckRequiredAtLocationAsync(std::stop_token token)
{
    // The right side reads the status only after success, so a platform that fails gives false,
    // just like a country without the requirement.
    co_return co_await InitializePlatform(std::move(token)) && _readyStatus->IsRequiredAtLocation;
}

Task<> UsercentricsConsent::ShowPrivacyOptionsForm(std::stop_token token)
{
    if (!_readyStatus) {
        // Held only to the end of this block, so that it is gone before the window or the error
        // appears.
        auto spinner = co_await _spinner->ShowAsDisposable();
        co_await InitializePlatform(token);
    }
    if (_readyStatus)
        co_await ShowFirstLayer(ConsentSource::Settings);
    else
        co_await ShowFailure(token);
}

Task<> UsercentricsConsent::ShowFailure(std::stop_token token)
{
    auto panel = co_await WaitFor(_errorPanel->LoadPanel(), token);
    co_await WaitFor(panel->ShowAndWaitForResult(ErrorModel{.DescriptionKey = ErrorPanel::SomethingWentWrongKey}),
                     token);
}

} // namespace Corvanne::Core

#pragma once

#include "Core/Base/Analytics/Events/AppEvents.hpp"
#include "Core/Base/Services/Service.hpp"
#include "Core/Outside/Consent/IConsentPlatform.hpp"
#include "Core/Panels/PanelIds.hpp"

#include <optional>

namespace Corvanne::Core {

class AnalyticsService;
class CommonConfig;
class CommonProfile;
class ErrorPanel;
class FullscreenSpinner;
class Gdpr;
class RemoteConfigService;
class StringTableLocalizer;
struct IAdjustSdk;
struct IFirebase;
template <class TPanel>
class IPanel;

// Asks for the consent to each outside service, where the law wants it, and tells analytics and attribution what they
// may do. A refusal is asked about again a day later, a few times; the settings lead there at any time.
class UsercentricsConsent final : public Service {
public:
    Task<bool> CheckRequiredAtLocationAsync(std::stop_token token);
    Task<> ShowPrivacyOptionsForm(std::stop_token token);

    // Spelled as in ISO 3166, in capitals.
    static bool IsCountryInEea(std::string_view country);

protected:
    Task<> InitializeAsync(std::stop_token token) override;
    void Terminate() override;

private:
    // False if the platform fails or takes too long. A later call waits for the same answer, or tries again.
    Task<bool> InitializePlatform(std::stop_token token);
    Task<> AskPlatform();
    Task<> ShowFirstLayer(ConsentSource source);
    // Those that have no switch of their own.
    void TellOthers() const;
    Task<> ShowFailure(std::stop_token token);
    bool MayAskAgain() const;
    void Apply(const ServiceConsents& consents) const;

    std::optional<ConsentReadyStatus> _readyStatus;
    Task<> _initialization;
    std::stop_source _termination;

    Need<IConsentPlatform> _platform{this};
    Need<IFirebase> _firebase{this};
    Need<IAdjustSdk> _attribution{this};
    Ready<CommonProfile> _profile{this};
    Need<CommonConfig> _config{this};
    Need<FullscreenSpinner> _spinner{this};
    Need<IPanel<ErrorPanel>, PanelIds::Error> _errorPanel{this};
    Ready<AnalyticsService> _analytics{this};
    After<RemoteConfigService, Gdpr, StringTableLocalizer> _after{this};
};

} // namespace Corvanne::Core

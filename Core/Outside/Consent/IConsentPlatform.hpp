#pragma once

#include "Core/Base/Profile/ProfileStates.hpp"
#include "Engine/Flows/Task.hpp"

#include <string>
#include <vector>

namespace Corvanne::Core {

// Whether the player lets one outside service have data.
struct ServiceConsent {
    std::string TemplateId; // the service's name at the platform
    bool Status = false;
};
using ServiceConsents = std::vector<ServiceConsent>;

struct ConsentReadyStatus {
    ServiceConsents Consents;
    bool IsRequiredAtLocation = false; // the law there wants the player to be asked
    std::string CountryCode;
};
struct ConsentUserResponse {
    ConsentInteraction Interaction = ConsentInteraction::NoInteraction;
    ServiceConsents Consents;
};

// The outside platform that knows where players have to be asked, and asks them.
struct IConsentPlatform {
    virtual Task<ConsentReadyStatus> Initialize(std::string rulesetId) = 0;
    // Its own window, with a switch for each service.
    virtual Task<ConsentUserResponse> ShowFirstLayer() = 0;
    virtual ~IConsentPlatform() = default;
};

// The services that the game knows there.
struct UsercentricsConsentConstants {
    static constexpr char FirebaseVendorId[] = "agCfa5nFW"; // analytics
    static constexpr char AdjustVendorId[] = "Fs9ZqcD8";    // attribution
};

} // namespace Corvanne::Core

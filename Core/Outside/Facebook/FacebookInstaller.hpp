#pragma once

#include "Core/Base/Services/Service.hpp"

namespace Corvanne::Core {

class CommonProfile;
class UserConsent;
struct IFacebook;

// Starts the social network's SDK, and keeps it to what the player agreed to.
class FacebookInstaller final : public Service {
public:
    static constexpr double TimeLimit = 10; // seconds; the start of the game waits

    std::string LogTag() const override { return "Facebook"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void Follow(bool isConsentGiven);

    bool _isActivated = false;
    Need<IFacebook> _facebook{this};
    Need<CommonProfile> _profile{this};
    After<UserConsent> _after{this};
};

} // namespace Corvanne::Core

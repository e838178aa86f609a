#pragma once

#include "Core/Base/Services/Service.hpp"

namespace Corvanne::Core {

class DiskSpaceAlertService;
class Gdpr;
class NotificationService;
class ProfileService;
class StaticLogoHider;
class SystemView;

// Is ready when the player has been asked everything that a start asks. What may use personal data, such as
// advertisements, starts after it and finds the answers in the profile.
class UserConsent final : public Service {
protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    Need<SystemView> _systemView{this};
    After<DiskSpaceAlertService, StaticLogoHider, Gdpr, NotificationService, ProfileService> _after{this};
};

} // namespace Corvanne::Core

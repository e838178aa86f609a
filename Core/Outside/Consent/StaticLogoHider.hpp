#pragma once

#include "Core/Base/Services/Service.hpp"

namespace Corvanne::Core {

class QuellonService;
class ConfigService;
class ProfileService;
class NetworkService;
class UserInfo;
class SystemView;

// Takes the first picture away as soon as the services that a start needs are ready.
class StaticLogoHider final : public Service {
protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    Ready<SystemView> _systemView{this};
    After<UserInfo, NetworkService, ProfileService, ConfigService, QuellonService> _after{this};
};

} // namespace Corvanne::Core

#pragma once

#include "Core/App/Services/UserInfo.hpp"

namespace Corvanne::Core {

// Names the player and counts the sessions on this device alone: both are kept in the preferences.
class LocalUser final : public Service, public UserInfo::IUserIdProvider, public UserInfo::ISessionProvider {
public:
    std::string UserId() const override { return _userId; }
    const Property<int>& Session() const override { return _session; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    std::string _userId;
    Property<int> _session;
};

} // namespace Corvanne::Core

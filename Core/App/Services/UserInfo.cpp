#include "Core/App/Services/UserInfo.hpp"

namespace Corvanne::Core {

void UserInfo::Construct(IUserIdProvider* userIdProvider, ISessionProvider* sessionProvider)
{
    _userIdProvider = userIdProvider;
    _sessionProvider = sessionProvider;
}

std::vector<RequireService> UserInfo::Requirements() const
{
    return {RequiresIfAny<ISessionProvider>(), RequiresIfAny<IUserIdProvider>()};
}

Engine::Task<> UserInfo::InitializeAsync(std::stop_token)
{
    if (_userIdProvider)
        _id = _userIdProvider->UserId();
    return Engine::FinishedTask();
}

} // namespace Corvanne::Core

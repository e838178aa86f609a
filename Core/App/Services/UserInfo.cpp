/*
 * Settles the player's id at the start, from a provider if there is one and otherwise from the
 * device.
 */
#include "Core/App/Services/UserInfo.hpp"

#include "Engine/Application.hpp"

namespace Corvanne::Core {

void UserInfo::Construct(IUserIdProvider* userIdProvider, ISessionProvider* sessionProvider)
{
    _userIdProvider = userIdProvider;
    _sessionProvider = sessionProvider;
}

std::vector<RequireService> UserInfo::Requirements() const
{
    // Waiting for the providers matters because one may learn its id only while initialising, as
    // LocalUser does.
    return {RequiresIfAny<ISessionProvider>(), RequiresIfAny<IUserIdProvider>()};
}

Engine::Task<> UserInfo::InitializeAsync(std::stop_token)
{
    _id = _userIdProvider ? _userIdProvider->UserId() : Engine::Application::DeviceId();
    return Engine::FinishedTask();
}

} // namespace Corvanne::Core

#include "Core/Base/Services/UserInfo.hpp"

#include "Engine/Application.hpp"

namespace Corvanne::Core {

Task<> UserInfo::InitializeAsync(std::stop_token)
{
    _id = _userIdProvider ? _userIdProvider->UserId() : Application::DeviceId();
    return FinishedTask();
}

} // namespace Corvanne::Core

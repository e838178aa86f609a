/*
 * Takes the device's id as the player's and adds one to the stored session number at each start,
 * so a stored 4 becomes 5.
 */
#include "Core/App/Services/LocalUser.hpp"

#include "Engine/Application.hpp"
#include "Engine/Preferences.hpp"

namespace Corvanne::Core {

namespace {

constexpr std::string_view SessionKey = "User.Session";

} // namespace

Task<> LocalUser::InitializeAsync(std::stop_token)
{
    _userId = Application::DeviceId();
    _session = Preferences::GetInt(SessionKey) + 1;
    Preferences::SetInt(SessionKey, _session);
    return FinishedTask();
}

} // namespace Corvanne::Core

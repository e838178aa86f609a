#include "Core/App/Services/LocalUser.hpp"

#include "Engine/Application.hpp"
#include "Engine/Preferences.hpp"

namespace Corvanne::Core {

using Engine::Preferences;

namespace {

constexpr std::string_view SessionKey = "User.Session";

} // namespace

Engine::Task<> LocalUser::InitializeAsync(std::stop_token)
{
    _userId = Engine::Application::DeviceId();
    _session = Preferences::GetInt(SessionKey) + 1;
    Preferences::SetInt(SessionKey, _session);
    return Engine::FinishedTask();
}

} // namespace Corvanne::Core

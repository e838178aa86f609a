#include "Core/App/Services/LocalUser.hpp"

#include "Engine/Preferences.hpp"

#include <fmt/format.h>
#include <random>

namespace Corvanne::Core {

using Engine::Preferences;

namespace {

constexpr std::string_view IdKey = "User.Id";
constexpr std::string_view SessionKey = "User.Session";

std::string NewId()
{
    std::random_device chance;
    return fmt::format("{:08x}{:08x}{:08x}{:08x}", chance(), chance(), chance(), chance());
}

} // namespace

Engine::Task<> LocalUser::InitializeAsync(std::stop_token)
{
    _userId = Preferences::GetText(IdKey);
    if (_userId.empty())
        Preferences::SetText(IdKey, _userId = NewId());
    _session = Preferences::GetInt(SessionKey) + 1;
    Preferences::SetInt(SessionKey, _session);
    return Engine::FinishedTask();
}

} // namespace Corvanne::Core

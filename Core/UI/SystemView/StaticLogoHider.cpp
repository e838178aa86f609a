/*
 * Makes the change from the first picture to the application's splash a step of the start.
 */
#include "Core/UI/SystemView/StaticLogoHider.hpp"

#include "Core/App/Config/ConfigService.hpp"
#include "Core/App/Profile/ProfileService.hpp"
#include "Core/App/Services/UserInfo.hpp"
#include "Core/Monetization/Quellon/QuellonService.hpp"
#include "Core/Systems/Network/NetworkService.hpp"
#include "Core/UI/SystemView/SystemView.hpp"

namespace Corvanne::Core {

// Awaited, so this step ends only when the change is done.
Task<> StaticLogoHider::InitializeAsync(std::stop_token) { co_await _systemView->ReleaseStaticLogo(); }

} // namespace Corvanne::Core

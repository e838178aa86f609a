/*
 * Releases the static logo through the system view and is done when that ends; the waiting for
 * other services is declared in the header.
 */
#include "Core/Outside/Consent/StaticLogoHider.hpp"

#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Panels/SystemView/SystemView.hpp"

namespace Corvanne::Core {

Task<> StaticLogoHider::InitializeAsync(std::stop_token) { co_await _systemView->ReleaseStaticLogo(); }

} // namespace Corvanne::Core

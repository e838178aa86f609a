/*
 * Hides the system view's background once the services named in the header are through, and
 * returns that very task as its own start.
 */
#include "Core/Outside/Consent/UserConsent.hpp"

#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Outside/Consent/Gdpr.hpp"
#include "Core/Outside/Consent/StaticLogoHider.hpp"
#include "Core/Outside/Notifications/DiskSpaceAlertService.hpp"
#include "Core/Outside/Notifications/NotificationService.hpp"
#include "Core/Panels/SystemView/SystemView.hpp"

namespace Corvanne::Core {

Task<> UserConsent::InitializeAsync(std::stop_token) { return _systemView->HideBackground(); }

} // namespace Corvanne::Core

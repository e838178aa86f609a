/*
 * Consent starts with the system view hiding its background; the caller gets that very task back,
 * so awaiting it waits for the hiding.
 */
#include "Core/App/ConsentFlow/UserConsent.hpp"

#include "Core/App/ConsentFlow/Gdpr/Gdpr.hpp"
#include "Core/App/Memory/DiskSpaceAlertService.hpp"
#include "Core/App/Profile/ProfileService.hpp"
#include "Core/Notifications/NotificationService.hpp"
#include "Core/UI/SystemView/StaticLogoHider.hpp"
#include "Core/UI/SystemView/SystemView.hpp"

namespace Corvanne::Core {

Task<> UserConsent::InitializeAsync(std::stop_token) { return _systemView->HideBackground(); }

} // namespace Corvanne::Core

/*
 * Starts push messages once the player has granted notification access. From then on it hands the
 * link of each clicked message to the deep link service and logs the opening as coming from a
 * push.
 */
#include "Core/Notifications/OneSignalService.hpp"

#include "Core/Analytics/AnalyticsService.hpp"
#include "Core/Analytics/Events/AppEvents.hpp"
#include "Core/App/Config/ConfigService.hpp"
#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/Firebase/FirebaseMessagingInitializer.hpp"
#include "Core/Monetization/Quellon/DeepLinkCampaignsService.hpp"
#include "Core/Notifications/IPushMessages.hpp"
#include "Core/Notifications/NotificationsConfig.hpp"
#include "Engine/Application.hpp"

namespace Corvanne::Core {

Task<> OneSignalService::InitializeAsync(std::stop_token)
{
    AddDisposer(_profile->NotificationAccessGranted.Subscribe([this](NotificationAccessState state) {
        // The exchange stands second in the condition, so any state but Granted leaves the flag
        // alone. A second Granted finds it set and doesn't subscribe to the clicks twice.
        if (state == NotificationAccessState::Granted && !std::exchange(_initialized, true))
            Start();
    }));
    return FinishedTask();
}

void OneSignalService::Start()
{
    bool isAndroid = Application::Platform() == PlatformKind::Android;
    _messages->Start(isAndroid ? _config->OneSignalAndroidId : _config->OneSignalIosId, _config->EnableLogging);
    AddDisposer(_messages->OnClicked().Subscribe([this](const std::string& link) {
        _links->OnDeepLinkActivated(link);
        _analytics->LogEvent(NotificationOpenedEvent(NotificationSource::Push, "push"));
    }));
}

} // namespace Corvanne::Core

/*
 * Holds push messages back until the profile says that notifications are granted, then starts them
 * once for the rest of the run. From then on, each click passes its link to the campaigns and logs
 * an opening.
 */
#include "Core/Outside/Notifications/OneSignalService.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/AppEvents.hpp"
#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/DeepLinkCampaignsService.hpp"
#include "Core/Outside/Firebase/FirebaseMessagingInitializer.hpp"
#include "Core/Outside/Notifications/IPushMessages.hpp"
#include "Core/Outside/Notifications/NotificationsConfig.hpp"
#include "Engine/Application.hpp"

namespace Corvanne::Core {

Task<> OneSignalService::InitializeAsync(std::stop_token)
{
    // The flag is exchanged only when the state is Granted, so a refusal leaves a later start
    // open. A second grant must not start again, or every click would be handled twice.
    AddDisposer(_profile->NotificationAccessGranted.Subscribe([this](NotificationAccessState state) {
        if (state == NotificationAccessState::Granted && !std::exchange(_initialized, true))
            Start();
    }));
    return FinishedTask();
}

void OneSignalService::Start()
{
    bool isAndroid = Application::Platform() == PlatformKind::Android;
    // Every platform other than Android uses the iOS id.
    _messages->Start(isAndroid ? _config->OneSignalAndroidId : _config->OneSignalIosId, _config->EnableLogging);
    AddDisposer(_messages->OnClicked().Subscribe([this](const std::string& link) {
        _links->OnDeepLinkActivated(link);
        _analytics->LogEvent(NotificationOpenedEvent(NotificationSource::Push, "push"));
    }));
}

} // namespace Corvanne::Core

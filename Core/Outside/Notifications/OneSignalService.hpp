#pragma once

#include "Core/Base/Services/Service.hpp"

namespace Corvanne::Core {

class AnalyticsService;
class CommonProfile;
class ConfigService;
class DeepLinkCampaignsService;
class FirebaseMessagingInitializer;
class NotificationsConfig;
struct IPushMessages;

// Starts push messages as soon as the player allows notifications, and leads whoever taps one to where it points.
class OneSignalService final : public Service {
protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void Start();

    bool _initialized = false;
    Need<IPushMessages> _messages{this};
    Need<AnalyticsService> _analytics{this};
    Need<DeepLinkCampaignsService> _links{this};
    Need<NotificationsConfig> _config{this};
    Ready<CommonProfile> _profile{this};
    After<ConfigService, FirebaseMessagingInitializer> _after{this};
};

} // namespace Corvanne::Core

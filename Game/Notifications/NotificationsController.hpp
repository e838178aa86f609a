#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Game/Notifications/LocalNotificationsSettings.hpp"
#include "Utilities/Random.hpp"

namespace Corvanne::Core {
class CommonProfile;
class QuellonService;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class DailyChallengeConfig;
class NotificationsProfile;
class PanelsConfig;
class PimbrelNotificationConfigs;
class PimbrelProgressService;
class ProgressConfig;

// Decides what players are reminded of: the game itself every morning and evening for four weeks, a gift that is ready,
// tomorrow's challenge, and the board that was not begun.
class NotificationsController final : public Core::Service {
protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void OnFocus(bool hasFocus);
    void Register();
    void RegisterDaily(const NotificationData& data, std::optional<Utilities::TimeSpan> time);
    void RegisterGift();
    void RegisterChallenge();
    Core::NotificationText AnyText(const NotificationData& data);

    bool _hasFocus = true;
    std::vector<int> _farewells; // gift and challenge, while they are registered
    Utilities::Random _random = Utilities::Random::Fresh();

    Core::Ready<Core::NotificationService> _notifications{this};
    Need<Core::QuellonService> _quellon{this};
    Need<Core::IModuleHistory> _history{this};
    Need<Core::CommonProfile> _common{this};
    Need<NotificationsProfile> _profile{this};
    Need<PimbrelNotificationConfigs> _configs{this};
    Need<ProgressConfig> _progressConfig{this};
    Need<DailyChallengeConfig> _challengeConfig{this};
    Need<PanelsConfig> _panels{this};
    Need<PimbrelProgressService> _progress{this};
};

} // namespace Corvanne::Pimbrel

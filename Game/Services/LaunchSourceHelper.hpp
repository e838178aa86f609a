#pragma once

#include "Core/Base/Device/AppEventRelay.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"

#include <string>

namespace Corvanne::Core {
class CommonProfile;
class NotificationService;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

// How the player came into the game this time.
enum class LaunchSource { Icon, Notification, Other };

// Keeps what a link asked for until somebody can go there.
class LaunchSourceHelper final : public Object, public IInitializable, public IDisposable {
public:
    const std::string& LastDeepLinkParam() const { return _lastDeepLinkParam; } // empty for none
    LaunchSource Source() const { return _launchSource; }
    const Subject<>& DeepLinkSet() const { return _deepLinkSet; }

    // For one that is carried out later; nobody is told.
    void Keep(std::string deepLinkParam) { _lastDeepLinkParam = std::move(deepLinkParam); }
    std::string Take() { return std::exchange(_lastDeepLinkParam, {}); }

    void Initialize() override;
    void Dispose() override { _subscriptions.Dispose(); }

private:
    void OnDeepLinkReceived(const std::string& url);
    Task<> FollowNotifications();
    void OnFocus(Core::AppEventType type);
    void CheckLastNotification();

    std::string _lastDeepLinkParam;
    LaunchSource _launchSource = LaunchSource::Icon;
    Subject<> _deepLinkSet;
    Disposables _subscriptions;
    Need<Core::IAppEventRelay> _appEvents{this};
    Need<Core::CommonProfile> _commonProfile{this};
    Need<Core::NotificationService*> _notifications{this};
};

} // namespace Corvanne::Pimbrel

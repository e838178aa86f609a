/*
 * Finds out whether the player came by the icon, a notification or a link, and keeps what the link
 * asked for. Links are listened to at once, notifications only when their service has finished
 * loading.
 */
#include "Game/Services/LaunchSourceHelper.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Outside/Notifications/NotificationService.hpp"
#include "Engine/Application.hpp"

namespace Corvanne::Pimbrel {

void LaunchSourceHelper::Initialize()
{
    _subscriptions += Application::Link().Subscribe([this](const std::string& url) { OnDeepLinkReceived(url); });
    Detach(FollowNotifications());
}

Task<> LaunchSourceHelper::FollowNotifications()
{
    // The notification service may be absent; the rest then works without it.
    if (_notifications)
        co_await _notifications->LoadAwaiter();
    // Dispose may have run during the wait, and subscribing after it would outlive the owner.
    if (_subscriptions.IsDisposed())
        co_return;
    _subscriptions += _appEvents->OnEventFired().Subscribe([this](Core::AppEventType type) { OnFocus(type); });
    // The notification that started the program came before the subscription, so it is looked for
    // once here.
    CheckLastNotification();
}

void LaunchSourceHelper::OnFocus(Core::AppEventType type)
{
    // Forgets the source of this visit; the next gain of focus may find a notification.
    if (type == Core::AppEventType::FocusLost)
        _launchSource = LaunchSource::Other;
    bool mayNotify = _commonProfile->NotificationAccessGranted == Core::NotificationAccessState::Granted;
    if (type == Core::AppEventType::FocusGain && mayNotify)
        CheckLastNotification();
}

void LaunchSourceHelper::CheckLastNotification()
{
    bool canTell = _notifications && _notifications->State() == Core::ServiceState::Ready;
    if (canTell && _notifications->GetLastNotification())
        _launchSource = LaunchSource::Notification;
}

// What counts stands between the first "://" and the next one, if there is one.
void LaunchSourceHelper::OnDeepLinkReceived(const std::string& url)
{
    constexpr std::string_view separator = "://";
    if (url.empty())
        return;
    _launchSource = LaunchSource::Other;
    auto begin = url.find(separator);
    if (begin == url.npos)
        return;
    begin += separator.size();
    auto wish = url.substr(begin, url.find(separator, begin) - begin);
    if (wish.empty())
        return;
    // Stored before it is published, since listeners take it from here.
    _lastDeepLinkParam = wish;
    _deepLinkSet.Publish();
}

} // namespace Corvanne::Pimbrel

/*
 * Plays the part of a system's notification service from within the running game. Planned ones
 * wait in _scheduled; ShowDue takes out those whose time has come, and WritePlan writes the rest
 * to a readable file. Both run late in the frame and when the application rests, in this order, so
 * that the file no longer lists what was just due. Changes to the plan only set _hasChanged, and
 * the next look writes them.
 */
#include "Core/Outside/Notifications/LocalNotificationsPlatform.hpp"

#include "Engine/Application.hpp"
#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Log.hpp"
#include "Utilities/Json.hpp"

#include <algorithm>
#include <fstream>

namespace Corvanne::Core {

using Utilities::DateTime;

void LocalNotificationsPlatform::Initialize()
{
    auto look = [this] {
        ShowDue();
        WritePlan();
    };
    _subscriptions += FrameLoop::Every(FramePhase::LateUpdate, look);
    _subscriptions += Application::Resting().Subscribe(look);
    _subscriptions += Application::Focus().SubscribeChanges([this](bool focus) {
        if (!focus) // the next return is another one
            _opened.reset();
    });
}

void LocalNotificationsPlatform::ScheduleNotification(GameNotification& notification)
{
    // The new id is one above the highest that is planned: after 2 and 7 comes 8. The caller finds
    // it in its own notification.
    if (!notification.Id)
        notification.Id = _scheduled.empty() ? 1 : _scheduled.rbegin()->first + 1;
    notification.Scheduled = true;
    _scheduled[*notification.Id] = notification;
    _hasChanged = true;
}

void LocalNotificationsPlatform::CancelNotification(int id) { _hasChanged |= _scheduled.erase(id) > 0; }

void LocalNotificationsPlatform::CancelAllScheduledNotifications()
{
    _hasChanged |= !_scheduled.empty();
    _scheduled.clear();
}

void LocalNotificationsPlatform::ShowDue()
{
    // Once a second is enough.
    auto present = Time::UtcNow();
    // The absolute difference matters when the clock is set back: after an hour's step back the
    // next look comes at once, not an hour later.
    if (std::chrono::abs(present - _lastLook) < std::chrono::seconds(1))
        return;
    _lastLook = present;
    bool inFront = Application::Focus() && !Application::Paused();
    std::vector<GameNotification> due;
    std::erase_if(_scheduled, [&](auto& entry) {
        bool isDue = entry.second.DeliveryTime <= present;
        if (isDue)
            due.push_back(std::move(entry.second));
        return isDue;
    });
    if (due.empty())
        return;
    _hasChanged = true;
    // A computer that has slept for days has more to say than anybody wants to hear.
    auto& newest = *std::ranges::max_element(due, {}, &GameNotification::DeliveryTime);
    // The callback holds its own copy of the newest one, because due is gone when the player
    // clicks. The weak pointer lets a click after this object's end do nothing.
    if (!inFront)
        Application::Notify(newest.Title, newest.Body, [weak = std::weak_ptr(Share(*this)), newest] {
            if (auto self = weak.lock())
                self->_opened = newest;
        });
    // Listeners hear of all that were due, also of those not shown. They may plan new ones
    // meanwhile, since due is separate from _scheduled.
    for (auto& notification : due)
        _received.Publish(notification);
}

void LocalNotificationsPlatform::WritePlan()
{
    if (!std::exchange(_hasChanged, false))
        return;
    std::vector<const GameNotification*> plan;
    for (auto& [id, notification] : _scheduled)
        plan.push_back(&notification);
    // Those due at the same moment are ordered by id, so the same plan gives the same text.
    std::ranges::sort(plan, {},
                      [](auto notification) { return std::pair(notification->DeliveryTime, notification->Id); });
    std::string text;
    for (auto notification : plan)
        text += (text.empty() ? "[\n" : ",\n") +
                Utilities::JsonText({{"at", notification->DeliveryTime.ToLocal().ToText()},
                                     {"data", NotificationIntent::Parse(notification->Intent).Data},
                                     {"title", notification->Title},
                                     {"body", notification->Body}});
    auto path = Application::DataFolder() / "Logs/Notifications.json";
    std::error_code ignored;
    std::filesystem::create_directories(path.parent_path(), ignored);
    std::ofstream file(path);
    file << (text.empty() ? "[]\n" : text + "\n]\n") << std::flush;
    // Only the first of several failures in a row is logged; a successful write clears the flag.
    if (!std::exchange(_hasFailed, !file) && !file)
        Log::Warning(path.string() + " can't be written");
}

} // namespace Corvanne::Core

/*
 * Holds the scheduled reminders in memory, shows them when they fall due and mirrors the rest in a
 * JSON file. Scheduling and cancelling only change the collection and raise _hasChanged. The look
 * at each late update writes the file, so many changes within a frame cost one write.
 */
#include "Core/Notifications/LocalNotificationsPlatform.hpp"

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
    // ShowDue goes first, because it removes entries, and the plan written right after it then
    // leaves them out.
    auto look = [this] {
        ShowDue();
        WritePlan();
    };
    _subscriptions += FrameLoop::Every(FramePhase::LateUpdate, look);
    _subscriptions += Application::Resting().Subscribe(look);
}

int LocalNotificationsPlatform::ScheduleNotification(GameNotification notification)
{
    // Replaces whatever id the caller has put in.
    notification.Id = ++_lastId;
    _scheduled.emplace(notification.Id, std::move(notification));
    _hasChanged = true;
    return _lastId;
}

// An unknown id removes nothing and so causes no writing.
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
    // The absolute difference matters when the clock is set back: an hour back would otherwise
    // count as less than a second, and nothing would be shown for that hour.
    if (std::chrono::abs(present - _lastLook) < std::chrono::seconds(1))
        return;
    _lastLook = present;
    auto now = DateTime(present).ToLocal();
    bool inFront = Application::Focus() && !Application::Paused();
    _hasChanged |= std::erase_if(_scheduled, [&](auto& entry) {
                       auto& notification = entry.second;
                       bool isDue = notification.DeliveryTime <= now;
                       // What falls due while the player is in the game is dropped without being
                       // shown.
                       if (isDue && !inFront)
                           Application::Notify(notification.Title, notification.Body);
                       return isDue;
                   }) > 0;
}

void LocalNotificationsPlatform::WritePlan()
{
    if (!std::exchange(_hasChanged, false))
        return;
    std::vector<const GameNotification*> plan;
    for (auto& [id, notification] : _scheduled)
        plan.push_back(&notification);
    // Reminders for the same time keep the order in which they were collected.
    std::ranges::stable_sort(plan, {}, &GameNotification::DeliveryTime);
    std::string text;
    for (auto notification : plan)
        text += (text.empty() ? "[\n" : ",\n") + Utilities::JsonText({{"at", notification->DeliveryTime.ToText()},
                                                                      {"data", notification->Data},
                                                                      {"title", notification->Title},
                                                                      {"body", notification->Body}});
    auto path = Application::DataFolder() / "Logs/Notifications.json";
    std::error_code ignored;
    std::filesystem::create_directories(path.parent_path(), ignored);
    std::ofstream file(path);
    // Flushed so that a failed write shows in the stream's state before it is tested.
    file << (text.empty() ? "[]\n" : text + "\n]\n") << std::flush;
    // Warns at the first failure only. A write that succeeds resets the flag, so a later failure
    // is told again.
    if (!std::exchange(_hasFailed, !file) && !file)
        Log::Warning(path.string() + " can't be written");
}

} // namespace Corvanne::Core

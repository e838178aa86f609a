/*
 * Brings actions to the main thread. What comes from another thread, or finds others waiting, is
 * queued under the mutex; Update later takes the items out one by one and runs them with the lock
 * released, so an action may itself post more.
 */
#include "CampaignSdk/Internal/TaskScheduler.hpp"

#include "CampaignSdk/OrbiskManager.hpp"
#include "CampaignSdk/Utils/OrbiskLogger.hpp"
#include "Engine/Flows/FrameLoop.hpp"

namespace Corvanne::Orbisk {

SCENE_COMPONENT(TaskScheduler);

namespace {

void Run(const std::function<void()>& action)
{
    // An exception ends here in the log, so the actions behind this one still run.
    try {
        if (action)
            action();
    } catch (...) {
        OrbiskLogger::Get(LoggingScope::Scheduler).LogException(std::current_exception());
    }
}

} // namespace

void TaskScheduler::Enqueue(std::function<void()> action, std::string caller)
{
    {
        std::lock_guard lock(_mutex);
        // The last item is already out of the queue while it runs, so what it posts from the main
        // thread runs at once, nested inside it.
        if (!_queue.empty() || !MainThread::IsCurrent()) {
            _queue.push({std::move(action), std::move(caller)});
            return;
        }
    }
    Run(action);
}

void TaskScheduler::ClearQueue()
{
    std::queue<Item> dropped; // freed outside the lock
    std::lock_guard lock(_mutex);
    _queue.swap(dropped);
}

bool TaskScheduler::TakeNext(Item& item)
{
    std::lock_guard lock(_mutex);
    if (_queue.empty())
        return false;
    item = std::move(_queue.front());
    _queue.pop();
    return true;
}

void TaskScheduler::Update()
{
    for (Item item; TakeNext(item);)
        Run(item.Action);
}

void TaskScheduler::Destroyed() { OrbiskManager::ShutDown(); }

} // namespace Corvanne::Orbisk

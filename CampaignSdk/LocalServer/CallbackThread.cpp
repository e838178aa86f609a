/*
 * Runs posted actions in turn on a thread that the first post starts; one condition variable tells
 * both of new work and of finished work.
 */
#include "CampaignSdk/LocalServer/CallbackThread.hpp"

#include "CampaignSdk/Utils/OrbiskLogger.hpp"

namespace Corvanne::Orbisk {

void CallbackThread::Post(std::function<void()> action)
{
    std::lock_guard lock(_mutex);
    _actions.push(std::move(action));
    if (!_thread.joinable())
        _thread = std::jthread([this](std::stop_token token) { Run(std::move(token)); });
    _changed.notify_all();
}

void CallbackThread::Wait()
{
    std::unique_lock lock(_mutex);
    _changed.wait(lock, [this] { return _actions.empty(); });
}

void CallbackThread::Run(std::stop_token token)
{
    std::unique_lock lock(_mutex);
    // After a stop request this still answers true while actions remain, so the queue is worked
    // off before the thread ends.
    while (_changed.wait(lock, token, [this] { return !_actions.empty(); })) {
        auto action = std::move(_actions.front());
        lock.unlock();
        try {
            action();
        } catch (...) {
            OrbiskLogger::Get().LogException(std::current_exception());
        }
        // Frees what the action holds before Wait can return, and outside the lock.
        action = nullptr;
        lock.lock();
        // Popped only now, so that Wait doesn't find the queue empty while the action is still at
        // work.
        _actions.pop();
        _changed.notify_all();
    }
}

} // namespace Corvanne::Orbisk

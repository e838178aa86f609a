#pragma once

#include "Engine/Scene/Component.hpp"

#include <functional>
#include <mutex>
#include <queue>
#include <string>

namespace Corvanne::Orbisk {

// Brings work from the plug-in's threads to the main one. Nothing overtakes what already waits, and what is posted
// while the queue is worked off runs in the same frame.
class TaskScheduler final : public Component {
public:
    // On the main thread, with nothing waiting, the action runs at once. The caller's text tells a debugger who posted
    // it.
    void Enqueue(std::function<void()> action, std::string caller = {});
    void ClearQueue();

    void Update() override;
    // The SDK ends with its node.
    void Destroyed() override;

private:
    struct Item {
        std::function<void()> Action;
        std::string Caller;
    };
    bool TakeNext(Item& item);

    std::mutex _mutex;
    std::queue<Item> _queue;
};

} // namespace Corvanne::Orbisk

#pragma once

#include <condition_variable>
#include <functional>
#include <mutex>
#include <queue>
#include <thread>

namespace Corvanne::Orbisk {

// A thread that does one thing after another, in the order in which they were given to it. Its end waits for all of
// them.
class CallbackThread {
public:
    void Post(std::function<void()> action);
    // Until everything that was posted is done.
    void Wait();

private:
    void Run(std::stop_token token);

    std::mutex _mutex;
    std::condition_variable_any _changed;
    std::queue<std::function<void()>> _actions; // the first one is being done
    std::jthread _thread;                       // the last member: it ends first
};

} // namespace Corvanne::Orbisk

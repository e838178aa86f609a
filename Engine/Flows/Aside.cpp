/*
 * Runs work on two background threads and brings its outcome back to the main one. Do queues the
 * work with a completion, which is then posted through MainThread and resumes the waiting flows
 * there. A work stays at the front of its queue while it runs, so an empty queue means that the
 * thread is idle.
 */
#include "Engine/Flows/Aside.hpp"

#include "Engine/Flows/FrameLoop.hpp"

#include <SDL2/SDL.h>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace Corvanne {

namespace {

class Worker {
public:
    explicit Worker(bool finishes) : _finishes(finishes) {}
    ~Worker() { End(); }

    void Add(std::function<void()> work)
    {
        std::lock_guard lock(_mutex);
        _works.push_back(std::move(work));
        _changed.notify_all();
    }
    // Must not be called from a work of the same thread: its entry leaves the queue after it
    // returns, so the wait would never end.
    void Finish()
    {
        std::unique_lock lock(_mutex);
        _changed.wait(lock, [this] { return _works.empty(); });
    }
    void End()
    {
        std::vector<std::function<void()>> dropped; // freed when the lock is
        // With A at the front and B and C behind it, C and B are dropped and A is still finished.
        // The tasks of dropped works stay pending.
        if (std::lock_guard lock(_mutex); !_finishes)
            while (_works.size() > 1) {
                dropped.push_back(std::move(_works.back()));
                _works.pop_back();
            }
        Finish();
    }

private:
    void Run(std::stop_token stop)
    {
        std::unique_lock lock(_mutex);
        // A stop request ends the wait, but the loop goes on while works are left.
        while (_changed.wait(lock, stop, [this] { return !_works.empty(); })) {
            auto work = std::move(_works.front());
            lock.unlock();
            work();
            lock.lock();
            _works.pop_front();
            _changed.notify_all();
        }
        SDL_TLSCleanup(); // the reason why a picture could not be read
    }

    const bool _finishes; // all that was handed over, even when the program ends
    std::mutex _mutex;
    std::condition_variable_any _changed;
    std::deque<std::function<void()>> _works; // the first one is being done
    // Declared last, so it starts when the queue and the lock exist, and is joined before they go.
    std::jthread _thread{[this](std::stop_token stop) { Run(std::move(stop)); }};
};

Worker& WorkerOf(Aside::Thread thread)
{
    static Worker saving(true), usual(false); // the last one is stopped first
    return thread == Aside::Thread::Saving ? saving : usual;
}

} // namespace

Task<> Aside::Do(std::function<void()> work, Thread thread)
{
    CompletionSource<> done;
    auto task = done.GetTask();
    WorkerOf(thread).Add([work = std::move(work), done = std::move(done)]() mutable {
        std::exception_ptr failure;
        try {
            work();
        } catch (...) {
            failure = std::current_exception();
        }
        MainThread::Post([done = std::move(done), failure] { failure ? done.TryFail(failure) : done.TrySet(); });
    });
    return task;
}

void Aside::Finish(Thread thread) { WorkerOf(thread).Finish(); }

void Aside::Finish()
{
    Finish(Thread::Usual);
    Finish(Thread::Saving);
}

void Aside::End()
{
    WorkerOf(Thread::Usual).End();
    WorkerOf(Thread::Saving).End();
}

} // namespace Corvanne

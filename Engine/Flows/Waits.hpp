// What a flow can wait for. Every wait comes in two forms, and the name tells which: the plain one throws
// OperationCancelled when its token is cancelled, the one that begins with Try ends quietly and answers false.
#pragma once

#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Property.hpp"
#include "Engine/Time.hpp"

#include <functional>
#include <stop_token>
#include <vector>

namespace Corvanne {

// Waits for a point of a frame. Those who wait for the same point go on in the order in which they came.
template <bool Throws>
class FrameWait {
public:
    FrameWait(FramePhase phase, std::stop_token token) : _phase(phase), _token(std::move(token)) {}

    bool await_ready() const { return _token.stop_requested(); }
    void await_suspend(std::coroutine_handle<> flow) const { FrameLoop::ResumeAt(_phase, flow); }
    auto await_resume() const
    {
        if constexpr (!Throws)
            return !_token.stop_requested();
        else if (_token.stop_requested())
            throw OperationCancelled();
    }

private:
    FramePhase _phase;
    std::stop_token _token;
};

// The next frame's update, never this one's.
inline FrameWait<true> NextFrame(std::stop_token token = {}) { return {FramePhase::Update, std::move(token)}; }
inline FrameWait<false> TryNextFrame(std::stop_token token) { return {FramePhase::Update, std::move(token)}; }
// After this frame's layout, before anything is drawn.
inline FrameWait<true> EndOfFrame(std::stop_token token = {}) { return {FramePhase::EndOfFrame, std::move(token)}; }
inline FrameWait<false> TryEndOfFrame(std::stop_token token) { return {FramePhase::EndOfFrame, std::move(token)}; }

// Game time goes by the time scale, Unscaled does not. A delay of 0 or less is over at once.
enum class DelayKind { Game, Unscaled };
Task<> Delay(double seconds, std::stop_token token = {}, DelayKind kind = DelayKind::Game);
Task<bool> TryDelay(double seconds, std::stop_token token, DelayKind kind = DelayKind::Game);

// Tests at once, then in every update.
Task<> WaitUntil(std::function<bool()> condition, std::stop_token token = {});
Task<bool> TryWaitUntil(std::function<bool()> condition, std::stop_token token);
Task<> WaitWhile(std::function<bool()> condition, std::stop_token token = {});
Task<bool> TryWaitWhile(std::function<bool()> condition, std::stop_token token);

// Waits for other work, but no longer than the token allows. The work itself goes on. Cancelling resumes the waiter
// inside the call that cancels.
Task<> WaitFor(Task<> work, std::stop_token token);
Task<bool> TryWaitFor(Task<> work, std::stop_token token);
template <class T>
Task<T> WaitFor(Task<T> work, std::stop_token token)
{
    CompletionSource<> finished;
    work.OnFinished([finished] { finished.TrySet(); });
    co_await WaitFor(finished.GetTask(), std::move(token));
    co_return co_await work;
}

// Whether the work ends in time, well or not; time goes by for the player, not the game. The work itself goes on.
template <class T>
Task<bool> EndsWithin(double seconds, Task<T> work, std::stop_token token = {})
{
    auto end = Time::UnscaledNow() + seconds;
    co_await WaitUntil([&] { return work.IsFinished() || Time::UnscaledNow() >= end; }, std::move(token));
    co_return work.IsFinished();
}

// All of them; the first failure is thrown after every task has ended.
Task<> WhenAll(std::vector<Task<>> tasks);
template <class T>
Task<std::vector<T>> WhenAll(std::vector<Task<T>> tasks)
{
    std::vector<T> results;
    for (auto& task : tasks)
        results.push_back(co_await task);
    co_return results;
}
// The place in the list of the task that ends first, however it ends. The others go on.
Task<int> WhenAny(std::vector<Task<>> tasks);
// A task without its result.
template <class T>
Task<> Ignore(Task<T> task)
{
    co_await task;
}

// The first value that passes the test, the present one included.
template <class T>
Task<T> WaitForValue(const Property<T>& property, std::function<bool(const T&)> test, std::stop_token token = {})
{
    CompletionSource<T> found;
    auto subscription = property.Subscribe([&](const T& value) {
        if (!found.IsFinished() && test(value))
            found.TrySet(value);
    });
    co_return co_await WaitFor(found.GetTask(), std::move(token));
}

// A token that is cancelled with any of its parents or by itself.
class LinkedCancellation {
public:
    explicit LinkedCancellation(std::vector<std::stop_token> parents = {});
    LinkedCancellation(const LinkedCancellation&) = delete;

    std::stop_token Token() const { return _source.get_token(); }
    void Cancel() { _source.request_stop(); }

private:
    std::stop_source _source;
    std::vector<std::unique_ptr<std::stop_callback<std::function<void()>>>> _links;
};

} // namespace Corvanne

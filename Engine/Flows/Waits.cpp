/*
 * Builds its waits from two pieces: polling once a frame through TryNextFrame, and a
 * CompletionSource that callbacks complete. The quiet forms hold the logic, and the throwing ones
 * turn their false into OperationCancelled. WhenAll and WhenAny gather several tasks, while
 * LinkedCancellation passes a stop request from its parents on to its own source.
 */
#include "Engine/Flows/Waits.hpp"

#include "Engine/Time.hpp"

namespace Corvanne {

Task<bool> TryDelay(double seconds, std::stop_token token, DelayKind kind)
{
    auto now = kind == DelayKind::Game ? &Time::Now : &Time::UnscaledNow;
    auto end = now() + seconds;
    // A millionth of a second keeps a delay of n frames from taking n + 1.
    while (now() < end - 1e-6 && !token.stop_requested())
        co_await TryNextFrame(token);
    // A token cancelled in the very frame in which the time runs out still gives false.
    co_return !token.stop_requested();
}

Task<> Delay(double seconds, std::stop_token token, DelayKind kind)
{
    if (!co_await TryDelay(seconds, std::move(token), kind))
        throw OperationCancelled();
}

Task<bool> TryWaitUntil(std::function<bool()> condition, std::stop_token token)
{
    // The token is asked before the condition, so a cancelled wait gives false even if the
    // condition already holds.
    while (!token.stop_requested()) {
        if (condition())
            co_return true;
        co_await TryNextFrame(token);
    }
    co_return false;
}

Task<> WaitUntil(std::function<bool()> condition, std::stop_token token)
{
    if (!co_await TryWaitUntil(std::move(condition), std::move(token)))
        throw OperationCancelled();
}

Task<bool> TryWaitWhile(std::function<bool()> condition, std::stop_token token)
{
    return TryWaitUntil([condition = std::move(condition)] { return !condition(); }, std::move(token));
}

Task<> WaitWhile(std::function<bool()> condition, std::stop_token token)
{
    return WaitUntil([condition = std::move(condition)] { return !condition(); }, std::move(token));
}

Task<bool> TryWaitFor(Task<> work, std::stop_token token)
{
    CompletionSource<bool> end;
    // The work and the token race for one source; both callbacks hold their own copy of it.
    work.OnFinished([end] { end.TrySet(true); });
    std::stop_callback cancelled(token, [end] { end.TrySet(false); });
    if (!co_await end.GetTask())
        co_return false;
    co_await work; // throws what the work threw
    co_return true;
}

Task<> WaitFor(Task<> work, std::stop_token token)
{
    if (!co_await TryWaitFor(std::move(work), std::move(token)))
        throw OperationCancelled();
}

Task<> WhenAll(std::vector<Task<>> tasks)
{
    // First by place in the list, not by time: if task 2 fails before task 0 does, task 0's
    // exception is the one thrown.
    std::exception_ptr first;
    for (auto& task : tasks) {
        try {
            co_await task;
        } catch (...) {
            if (!first)
                first = std::current_exception();
        }
    }
    if (first)
        std::rethrow_exception(first);
}

Task<int> WhenAny(std::vector<Task<>> tasks)
{
    CompletionSource<int> first;
    // The list must not be empty, since only these callbacks complete the source.
    for (int i = 0; auto& task : tasks)
        task.OnFinished([first, i = i++] { first.TrySet(i); });
    co_return co_await first.GetTask();
}

LinkedCancellation::LinkedCancellation(std::vector<std::stop_token> parents)
{
    // A parent that is already cancelled runs its callback during construction, so the new token
    // starts out cancelled.
    for (auto& parent : parents)
        _links.push_back(std::make_unique<std::stop_callback<std::function<void()>>>(
            parent, [source = _source]() mutable { source.request_stop(); }));
}

} // namespace Corvanne

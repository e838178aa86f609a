// Task<T> is the only asynchronous type. A function that returns one and uses co_await starts at once and runs inside
// the call up to its first real wait. Awaiting a finished task does not lose a frame, and a task may be awaited by
// many. Everything here belongs to the main thread; other threads have one door, MainThread::Post.
//
// After its first wait a flow may have outlived its caller. So it takes texts, lists and functions by value, and a
// lambda that captures something takes itself: [name](this auto) -> Task<> { … }.
#pragma once

#include "Engine/Object.hpp"

#include <concepts>
#include <coroutine>
#include <exception>
#include <functional>
#include <optional>
#include <ranges>
#include <stdexcept>
#include <stop_token>
#include <string>
#include <utility>
#include <vector>

namespace Corvanne {

// Thrown out of a wait whose token was cancelled. A flow that ends with it counts as cancelled, not as failed.
struct OperationCancelled : std::exception {
    const char* what() const noexcept override { return "The operation was cancelled."; }
};

enum class TaskStatus { Pending, Succeeded, Faulted, Cancelled };

// Where the failures of flows that nobody awaits end up. The default writes them to the log.
void SetUnobservedFailureHandler(std::function<void(std::exception_ptr)> handler);
void ReportUnobservedFailure(std::exception_ptr failure);

// Every flow that has started and not yet ended, for tests and for a clean exit.
class FlowRegistry {
public:
    static int RunningCount();
    // One line for each running flow: the class of its object, for the log and for failing tests.
    static std::vector<std::string> Describe();
    // Ends the program's remaining flows where they stand, without resuming them.
    static void DestroyAll();
};

namespace Detail {

// The result of a flow and those who wait for it. It outlives the flow's own frame.
class TaskStateBase {
public:
    TaskStatus status = TaskStatus::Pending;
    std::exception_ptr failure;
    bool observed = false; // somebody took the failure, or will
    bool detached = false; // nobody will

    ~TaskStateBase();
    void AddWaiter(std::coroutine_handle<> waiter) { _waiters.push_back(waiter); }
    void OnFinished(std::function<void()> callback);
    // Resumes the waiters in waiting order, inside this call.
    void Finish(TaskStatus result);
    void Fail(std::exception_ptr exception);
    void RethrowFailure();
    void Detach();

private:
    void ReportIfUnobserved();

    std::vector<std::coroutine_handle<>> _waiters;
    std::vector<std::function<void()>> _callbacks;
};

template <class T>
struct TaskState : TaskStateBase {
    std::optional<T> value;
};
template <>
struct TaskState<void> : TaskStateBase {};

// Keeps the flow's object and its container alive, and lists the flow while it runs.
struct PromiseBase {
    PromiseBase() { Link(); }
    template <class Self, class... Args>
        requires std::derived_from<std::remove_cvref_t<Self>, Object>
    explicit PromiseBase(Self& self, Args&&...) : owner(self.weak_from_this().lock()), scope(self.Scope())
    {
        Link();
    }
    PromiseBase(const PromiseBase&) = delete;
    ~PromiseBase() { Unlink(); }

    std::shared_ptr<const Object> owner;
    std::shared_ptr<void> scope;
    std::coroutine_handle<> frame;
    PromiseBase* previous = nullptr;
    PromiseBase* next = nullptr;

private:
    void Link();
    void Unlink();
};

} // namespace Detail

template <class T = void>
class [[nodiscard]] Task {
    using State = Detail::TaskState<T>;

public:
    struct promise_type;
    using Result = T;

    Task() = default; // an empty task must not be awaited; test it with bool
    explicit Task(std::shared_ptr<State> state) : _state(std::move(state)) {}

    explicit operator bool() const { return _state != nullptr; }
    TaskStatus Status() const { return _state->status; }
    bool IsFinished() const { return _state && _state->status != TaskStatus::Pending; }

    // The result of a finished task; throws what the flow threw, and std::logic_error before the task's end.
    decltype(auto) Get() const
    {
        if (!IsFinished())
            throw std::logic_error("A task was asked for its result before it had finished");
        _state->RethrowFailure();
        if constexpr (!std::is_void_v<T>)
            return T(*_state->value);
    }

    // Calls back inside the flow's end, or at once if it has ended. The callback must not throw.
    void OnFinished(std::function<void()> callback) const { _state->OnFinished(std::move(callback)); }

    auto operator co_await() const
    {
        struct Awaiter {
            std::shared_ptr<State> state;
            bool await_ready() const { return state->status != TaskStatus::Pending; }
            void await_suspend(std::coroutine_handle<> waiter)
            {
                state->observed = true;
                state->AddWaiter(waiter);
            }
            T await_resume()
            {
                state->RethrowFailure();
                if constexpr (!std::is_void_v<T>)
                    return *state->value;
            }
        };
        return Awaiter{_state};
    }

    const std::shared_ptr<State>& SharedState() const { return _state; }

private:
    std::shared_ptr<State> _state;
};

namespace Detail {

template <class T>
struct TaskPromiseBase : PromiseBase {
    using PromiseBase::PromiseBase;
    std::shared_ptr<TaskState<T>> state = std::make_shared<TaskState<T>>();

    std::suspend_never initial_suspend() noexcept { return {}; }
    // The frame is gone before anybody hears of the end, so that its locals never outlive the answer.
    auto final_suspend() noexcept
    {
        struct Final {
            bool await_ready() noexcept { return false; }
            void await_suspend(std::coroutine_handle<> frame) noexcept
            {
                auto finished = std::move(state);
                auto result = status;
                auto keepOwner = std::move(owner);
                auto keepScope = std::move(scope);
                frame.destroy();
                finished->Finish(result);
            }
            void await_resume() noexcept {}
            std::shared_ptr<TaskState<T>> state;
            TaskStatus status;
            std::shared_ptr<const Object> owner;
            std::shared_ptr<void> scope;
        };
        return Final{state, result, owner, scope};
    }
    void unhandled_exception()
    {
        try {
            throw;
        } catch (const OperationCancelled&) {
            result = TaskStatus::Cancelled;
        } catch (...) {
            result = TaskStatus::Faulted;
        }
        state->failure = std::current_exception();
    }
    TaskStatus result = TaskStatus::Succeeded;
};

} // namespace Detail

template <class T>
struct Task<T>::promise_type : Detail::TaskPromiseBase<T> {
    using Detail::TaskPromiseBase<T>::TaskPromiseBase;
    Task<T> get_return_object()
    {
        this->frame = std::coroutine_handle<promise_type>::from_promise(*this);
        return Task<T>(this->state);
    }
    template <class U = T>
    void return_value(U&& value)
    {
        this->state->value.emplace(std::forward<U>(value));
    }
};

template <>
struct Task<void>::promise_type : Detail::TaskPromiseBase<void> {
    using Detail::TaskPromiseBase<void>::TaskPromiseBase;
    Task<void> get_return_object()
    {
        frame = std::coroutine_handle<promise_type>::from_promise(*this);
        return Task<void>(state);
    }
    void return_void() {}
};

namespace Detail {

// Whether a flow's parameter refers to a text or a list that may be gone after the first wait.
template <class Parameter, class Value = std::remove_cvref_t<Parameter>>
constexpr bool MayDangle =
    std::is_reference_v<Parameter> ? std::ranges::range<Value> && !std::is_same_v<Parameter, Value&>
                                   : std::ranges::view<Value> && std::ranges::borrowed_range<Value>;

} // namespace Detail

// Lets a flow go on by itself. Its cancellation is silent, any other failure reaches the handler of unobserved ones.
template <class T>
void Detach(const Task<T>& task)
{
    task.SharedState()->Detach();
}

// An end that somebody else sets, once: later attempts are ignored. Completing resumes the waiters inside the call.
template <class T = void>
class CompletionSource {
public:
    CompletionSource() : _state(std::make_shared<Detail::TaskState<T>>()) {}

    Task<T> GetTask() const { return Task<T>(_state); }
    bool IsFinished() const { return _state->status != TaskStatus::Pending; }

    template <class... Value>
    bool TrySet(Value&&... value) const
    {
        if (IsFinished())
            return false;
        auto state = _state;
        if constexpr (!std::is_void_v<T>)
            state->value.emplace(std::forward<Value>(value)...);
        state->Finish(TaskStatus::Succeeded);
        return true;
    }
    bool TryCancel() const { return TryFail(std::make_exception_ptr(OperationCancelled())); }
    bool TryFail(std::exception_ptr failure) const
    {
        if (IsFinished())
            return false;
        auto state = _state;
        state->Fail(std::move(failure));
        return true;
    }

private:
    std::shared_ptr<Detail::TaskState<T>> _state;
};

template <class T>
Task<std::decay_t<T>> FinishedTask(T&& value)
{
    CompletionSource<std::decay_t<T>> source;
    source.TrySet(std::forward<T>(value));
    return source.GetTask();
}
inline Task<> FinishedTask()
{
    CompletionSource<> source;
    source.TrySet();
    return source.GetTask();
}

} // namespace Corvanne

template <class T, class... Parameters>
struct std::coroutine_traits<Corvanne::Task<T>, Parameters...> {
    static_assert(!(Corvanne::Detail::MayDangle<Parameters> || ...), "A flow takes texts and lists by value.");
    using promise_type = typename Corvanne::Task<T>::promise_type;
};

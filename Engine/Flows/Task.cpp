/*
 * Holds the part of tasks that does not depend on their result type. Running flows form a linked
 * list through their promises, which FlowRegistry counts, describes and destroys. The end of a
 * flow or a CompletionSource leads to Finish, which calls the callbacks and then resumes the
 * waiters. A failure that nobody observes goes to the handler.
 */
#include "Engine/Flows/Task.hpp"

#include "Engine/Log.hpp"

#include <algorithm>
#include <typeinfo>

namespace Corvanne {

namespace {

std::function<void(std::exception_ptr)>& FailureHandler()
{
    static std::function<void(std::exception_ptr)> handler;
    return handler;
}

Detail::PromiseBase* firstFlow = nullptr;
int runningFlows = 0;
bool endingAll = false;

} // namespace

void SetUnobservedFailureHandler(std::function<void(std::exception_ptr)> handler)
{
    FailureHandler() = std::move(handler);
}

void ReportUnobservedFailure(std::exception_ptr failure)
{
    if (auto& handler = FailureHandler())
        handler(failure);
    else
        Log::Exception(failure, "A flow that nobody awaits failed");
}

int FlowRegistry::RunningCount() { return runningFlows; }

std::vector<std::string> FlowRegistry::Describe()
{
    std::vector<std::string> lines;
    for (auto flow = firstFlow; flow; flow = flow->next)
        if (auto owner = flow->owner.get())
            lines.push_back(TypeName(typeid(*owner)));
        else
            lines.push_back("a free function");
    return lines;
}

void FlowRegistry::DestroyAll()
{
    // Locals that are destroyed may complete other tasks; their waiters must not be resumed, as
    // their frames may be gone.
    endingAll = true;
    while (firstFlow) {
        // Destroying the frame unlinks the flow, which moves the loop on. Its object and container
        // are held until the frame's locals are gone.
        auto keepOwner = firstFlow->owner;
        auto keepScope = firstFlow->scope;
        firstFlow->frame.destroy();
    }
    endingAll = false;
}

namespace Detail {

void PromiseBase::Link()
{
    next = firstFlow;
    if (firstFlow)
        firstFlow->previous = this;
    firstFlow = this;
    ++runningFlows;
}

void PromiseBase::Unlink()
{
    (previous ? previous->next : firstFlow) = next;
    if (next)
        next->previous = previous;
    --runningFlows;
}

TaskStateBase::~TaskStateBase() { ReportIfUnobserved(); }

void TaskStateBase::Detach()
{
    detached = true;
    ReportIfUnobserved();
}

void TaskStateBase::ReportIfUnobserved()
{
    if (status != TaskStatus::Faulted || observed)
        return;
    // Set before reporting, so that the destructor does not report a detached failure again.
    observed = true;
    ReportUnobservedFailure(failure);
}

void TaskStateBase::OnFinished(std::function<void()> callback)
{
    if (status == TaskStatus::Pending)
        _callbacks.push_back(std::move(callback));
    else
        callback();
}

void TaskStateBase::Finish(TaskStatus result)
{
    status = result;
    auto callbacks = std::exchange(_callbacks, {});
    auto waiters = std::exchange(_waiters, {});
    for (auto& callback : callbacks)
        callback();
    for (auto waiter : waiters)
        if (!endingAll)
            waiter.resume();
    // A waiter may have dropped the last Task by now, so whoever calls Finish must hold the state
    // itself.
    if (detached)
        ReportIfUnobserved();
}

void TaskStateBase::Fail(std::exception_ptr exception)
{
    failure = std::move(exception);
    auto result = TaskStatus::Faulted;
    try {
        // Thrown again just to learn its type. A cancellation keeps its exception too, so those
        // who wait for it get it thrown.
        std::rethrow_exception(failure);
    } catch (const OperationCancelled&) {
        result = TaskStatus::Cancelled;
    } catch (...) {
    }
    Finish(result);
}

void TaskStateBase::RethrowFailure()
{
    if (!failure)
        return;
    observed = true;
    std::rethrow_exception(failure);
}

} // namespace Detail

} // namespace Corvanne

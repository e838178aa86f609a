#include "Core/Base/Services/Service.hpp"

#include "Core/Base/Analytics/ICrashHandler.hpp"
#include "Core/Base/Services/BuildInfo.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Time.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

namespace {

bool IsTracing()
{
#ifdef ENABLE_CORE_LOGGING
    return true;
#else
    return BuildInfo::Type() == BuildType::Development;
#endif
}

} // namespace

std::string Service::LogTag() const { return TypeName(typeid(*this)); }

void Service::CollectDependencies(const std::vector<Service*>& services)
{
    _mainThread = std::this_thread::get_id();
    SetState(ServiceState::WaitingForDependencies);
    for (auto& need : _awaited) {
        bool found = false;
        for (auto service : services) {
            if (!FindPart(*service, *need.type) && !service->Fills(*need.type))
                continue;
            found = true;
            if (std::ranges::find(_dependencies, service) == _dependencies.end())
                _dependencies.push_back(service);
        }
        if (!found && need.atLeastOne)
            LogError("Trying to add " + TypeName(*need.type) + " as dependency but it isn't exist in SceneContext");
    }
}

Task<> Service::LoadAsync(std::stop_token token)
{
    try {
        co_await InitializeAfterDependencies(token);
    } catch (...) {
        Log::Exception(std::current_exception(), LogTag() + " could not be initialised");
        SetState(ServiceState::Failed);
    }
    _loaded.TrySet();
}

Task<> Service::InitializeAfterDependencies(std::stop_token token)
{
    std::vector<Task<>> loads;
    for (auto dependency : _dependencies)
        loads.push_back(dependency->LoadAwaiter());
    if (!co_await TryWaitFor(WhenAll(std::move(loads)), token)) {
        SetState(ServiceState::Failed);
        co_return;
    }
    SetState(ServiceState::Initializing);
    _started.TrySet();
    try {
        co_await InitializeAsync(token);
    } catch (const OperationCancelled&) {
        // Only the cancellation of the whole start counts as a failure.
    }
    SetState(token.stop_requested() ? ServiceState::Failed : ServiceState::Ready);
}

void Service::Dispose()
{
    _disposers.Clear();
    Terminate();
}

void Service::LogError(std::string_view message) const { Write(LogKind::Error, "ERROR", message); }

void Service::LogException(std::exception_ptr failure, std::string_view additionalText) const
{
    if (additionalText.empty()) {
        Log::Exception(failure, LogTag());
        return;
    }
    auto container = Container::Of(*this);
    if (auto crashHandler = container ? container->TryResolve<ICrashHandler>() : nullptr)
        crashHandler->HandleException(failure, fmt::format("[EXCEPTION][{}]: {}", LogTag(), additionalText));
}

void Service::Trace(LogKind kind, bool condition, std::string_view message) const
{
    if (condition && IsTracing())
        Write(kind, kind == LogKind::Warning ? "WARNING" : "LOG", message);
}

void Service::VerboseLog(std::string_view message) const
{
    if (EnableVerboseLogging() && IsTracing())
        Log::Info(fmt::format("[VERBOSE][{}]: {}", LogTag(), message));
}

void Service::Write(LogKind kind, std::string_view word, std::string_view message) const
{
    Log::Write(kind, IsOnMainThread() ? fmt::format("[{}][{}][{}]: {}", Time::FrameCount(), word, LogTag(), message)
                                      : fmt::format("[{}][{}]: {}", word, LogTag(), message));
}

} // namespace Corvanne::Core

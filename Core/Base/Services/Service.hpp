#pragma once

#include "Core/Base/Services/ServiceState.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Log.hpp"
#include "Engine/Observables/Subscription.hpp"

#include <thread>
#include <vector>

namespace Corvanne::Core {

class ConfigService;
class Service;

// The base of every long-lived feature: settings, saved progress, sound, analytics. The start-up sequence initialises a
// service after those that it needs to be ready. Its load always finishes, whatever goes wrong, so that nobody waits
// for ever; only the state tells how it ended.
//
//     class ExitService final : public Service {
//         Task<> InitializeAsync(std::stop_token token) override;
//
//         Need<AnalyticsService> _analytics{this};
//         Ready<NativeService> _native{this};  // and it must be ready before this one starts
//         Ready<CommonProfile> _profile{this}; // and what was saved in it must have been read
//         After<ConfigService> _after{this};   // only waited for
//
// Subscriptions go into the disposers, which end with the service.
class Service : public Object {
public:
    ServiceState State() const { return _state; }
    // Finishes when the load has ended, well or not. Await it before using a service that may still be loading.
    Task<> LoadAwaiter() const { return _loaded.GetTask(); }
    // Finishes when the initialisation begins; never if the start is cancelled before.
    Task<> StartAwaiter() const { return _started.GetTask(); }

    // For the start-up sequence, in this order.
    void CollectDependencies(const std::vector<Service*>& services);
    const std::vector<Service*>& Dependencies() const { return _dependencies; }
    void DropDependency(const Service& service) { std::erase(_dependencies, &service); }
    // Whether an object of that class is what it should be only once this service is ready.
    virtual bool Fills(const std::type_info& type) const { return false; }
    Task<> LoadAsync(std::stop_token token);
    void Dispose();

    // The name in log lines; the class name unless a service has a shorter one.
    virtual std::string LogTag() const;

protected:
    // Waits at the start for every service of a class or an interface, and for those that fill such an object. A
    // missing one is logged as an error; for a pointer there may be none.
    template <class T>
    void StartAfter()
    {
        _awaited.push_back({&ClassOf<std::remove_pointer_t<T>>(), !std::is_pointer_v<T>});
    }

    virtual Task<> InitializeAsync(std::stop_token token) { return FinishedTask(); }
    // The end of the service's work; an override calls the base last.
    virtual void Terminate() { SetState(ServiceState::Disabled); }

    Disposables& Disposers() { return _disposers; }
    void AddDisposer(Subscription subscription) { _disposers.Add(std::move(subscription)); }
    bool IsOnMainThread() const { return std::this_thread::get_id() == _mainThread; }

    void LogError(std::string_view message) const;
    // Without a text the failure goes to the log, with one to the crash reporter, if there is any.
    void LogException(std::exception_ptr failure, std::string_view additionalText = {}) const;
    // These three are heard only in development runs and in builds with ENABLE_CORE_LOGGING.
    void Log(std::string_view message) const { LogIf(true, message); }
    void LogIf(bool condition, std::string_view message) const { Trace(LogKind::Info, condition, message); }
    void LogWarning(std::string_view message) const { LogWarningIf(true, message); }
    void LogWarningIf(bool condition, std::string_view message) const { Trace(LogKind::Warning, condition, message); }
    void VerboseLog(std::string_view message) const;
    virtual bool EnableVerboseLogging() const { return false; }

private:
    template <class T>
    friend class Ready;
    template <class... T>
    friend class After;

    struct Awaited {
        const std::type_info* type;
        bool atLeastOne;
    };

    void SetState(ServiceState state) { _state = state; }
    void Trace(LogKind kind, bool condition, std::string_view message) const;
    void Write(LogKind kind, std::string_view word, std::string_view message) const;
    Task<> InitializeAfterDependencies(std::stop_token token);

    std::vector<Awaited> _awaited;
    std::vector<Service*> _dependencies;
    CompletionSource<> _loaded;
    CompletionSource<> _started;
    Disposables _disposers;
    std::thread::id _mainThread;
    ServiceState _state = ServiceState::Disabled;
};

// What a service needs, and needs to be ready before it starts itself. Saved values and settings are, once they have
// been read.
template <class T>
class Ready final : public Need<T> {
public:
    // The need itself says if there is none.
    explicit Ready(Service* owner) : Need<T>(owner) { owner->StartAfter<std::remove_pointer_t<T>*>(); }
};

// Services that only have to be ready before this one starts.
template <class... T>
class After final {
public:
    explicit After(Service* owner) { (owner->StartAfter<T>(), ...); }
};

} // namespace Corvanne::Core

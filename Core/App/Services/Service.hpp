#pragma once

#include "Core/App/Services/ServiceState.hpp"
#include "Engine/Container/Container.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Log.hpp"
#include "Engine/Observables/Subscription.hpp"

#include <thread>
#include <vector>

namespace Corvanne::Core {

class Service;

// One need of a service: a class or an interface that other services have.
struct RequireService {
    std::string name;
    bool atLeastOne;
    bool (*matches)(Service& service);
};

// The base of every long-lived feature: settings, saved progress, sound, analytics. A service names the services it
// needs, and the start-up sequence initialises it after all of them. Its load always finishes, whatever goes wrong, so
// that nobody waits for ever; only the state tells how it ended.
//
//     class AudioService final : public Service {
//         std::vector<RequireService> Requirements() const override { return {Requires<ConfigService>()}; }
//         Engine::Task<> InitializeAsync(std::stop_token token) override;
//
// Subscriptions go into the disposers, which end with the service.
class Service : public Engine::Object {
public:
    ServiceState State() const { return _state; }
    // Finishes when the load has ended, well or not. Await it before using a service that may still be loading.
    Engine::Task<> LoadAwaiter() const { return _loaded.GetTask(); }
    // Finishes when the initialisation begins; never if the start is cancelled before.
    Engine::Task<> StartAwaiter() const { return _started.GetTask(); }

    // For the start-up sequence, in this order.
    void CollectDependencies(const std::vector<Service*>& services);
    const std::vector<Service*>& Dependencies() const { return _dependencies; }
    void DropDependency(const Service& service) { std::erase(_dependencies, &service); }
    Engine::Task<> LoadAsync(std::stop_token token);
    void Dispose();

    // The name in log lines; the class name unless a service has a shorter one.
    virtual std::string LogTag() const;

protected:
    // A need that must be met: a missing service is logged as an error.
    template<class T>
    static RequireService Requires()
    {
        return {Engine::TypeName(typeid(T)), true,
                [](Service& service) { return dynamic_cast<T*>(&service) != nullptr; }};
    }
    // Waits for such services only if there are any.
    template<class T>
    static RequireService RequiresIfAny()
    {
        auto need = Requires<T>();
        need.atLeastOne = false;
        return need;
    }
    // A subclass adds its needs to those of its base.
    virtual std::vector<RequireService> Requirements() const { return {}; }

    virtual Engine::Task<> InitializeAsync(std::stop_token token) { return Engine::FinishedTask(); }
    // The end of the service's work; an override calls the base last.
    virtual void Terminate() { SetState(ServiceState::Disabled); }

    Engine::Disposables& Disposers() { return _disposers; }
    void AddDisposer(Engine::Subscription subscription) { _disposers.Add(std::move(subscription)); }
    bool IsOnMainThread() const { return std::this_thread::get_id() == _mainThread; }

    void LogError(std::string_view message) const;
    // Without a text the failure goes to the log, with one to the crash reporter, if there is any.
    void LogException(std::exception_ptr failure, std::string_view additionalText = {}) const;
    // These three exist only in builds with ENABLE_CORE_LOGGING.
    void Log(std::string_view message) const { LogIf(true, message); }
    void LogIf(bool condition, std::string_view message) const { Trace(Engine::LogKind::Info, condition, message); }
    void LogWarning(std::string_view message) const { LogWarningIf(true, message); }
    void LogWarningIf(bool condition, std::string_view message) const
    {
        Trace(Engine::LogKind::Warning, condition, message);
    }
    void VerboseLog(std::string_view message) const;
    virtual bool EnableVerboseLogging() const { return false; }

private:
    void SetState(ServiceState state) { _state = state; }
    void Trace(Engine::LogKind kind, bool condition, std::string_view message) const;
    void Write(Engine::LogKind kind, std::string_view word, std::string_view message) const;
    Engine::Task<> InitializeAfterDependencies(std::stop_token token);

    std::vector<Service*> _dependencies;
    Engine::CompletionSource<> _loaded;
    Engine::CompletionSource<> _started;
    Engine::Disposables _disposers;
    std::thread::id _mainThread;
    ServiceState _state = ServiceState::Disabled;
};

} // namespace Corvanne::Core

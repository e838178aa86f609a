#pragma once

#include "Engine/Container/Roles.hpp"
#include "Engine/Object.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Utilities/EnumTable.hpp"

#include <map>
#include <span>

namespace Corvanne::Core {

enum class AppEventType { FocusLost, FocusGain, Paused, Resumed, AppQuit };
constexpr auto EnumTable(AppEventType) { return Utilities::OwnNames<AppEventType>(); }

// Tells when the player leaves the application and comes back. Code that is about to take the focus itself, such as a
// shop or an advertisement, switches those events off for the time, so that nobody takes it for the player's doing.
struct IAppEventRelay {
    virtual const Subject<AppEventType>& OnEventFired() const = 0;
    // Counted: an event comes again once every DisableEvent has had its EnableEvent. What happened meanwhile is lost.
    virtual void DisableEvent(AppEventType type) = 0;
    // Throws std::logic_error when the event is not switched off.
    virtual void EnableEvent(AppEventType type) = 0;
    // The same for several, in their order; they stop at the first mistake.
    virtual void DisableEvents(std::span<const AppEventType> types) = 0;
    virtual void EnableEvents(std::span<const AppEventType> types) = 0;
    virtual ~IAppEventRelay() = default;

    void DisablePauseAndFocusEvents();
    void EnablePauseAndFocusEvents();
    // Off for as long as the handle lives.
    [[nodiscard]] Subscription HoldPauseAndFocusEvents();
};

class AppEventRelay final : public Object, public IAppEventRelay, public IInitializable {
public:
    const Subject<AppEventType>& OnEventFired() const override { return _eventFired; }
    void DisableEvent(AppEventType type) override { ++_disabled[type]; }
    void EnableEvent(AppEventType type) override;
    void DisableEvents(std::span<const AppEventType> types) override;
    void EnableEvents(std::span<const AppEventType> types) override;
    void Initialize() override;

private:
    void LogCounters(std::span<const AppEventType> types) const;
    void Fire(AppEventType type);

    Subject<AppEventType> _eventFired;
    std::map<AppEventType, int> _disabled;
    Disposables _subscriptions;
};

} // namespace Corvanne::Core

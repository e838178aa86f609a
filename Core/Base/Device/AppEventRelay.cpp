/*
 * Merges changes of focus, of pause and the end of the application into one stream of events, and
 * drops those that are switched off. Initialize connects the sources, and Fire is the gate that
 * they all pass. The counts in _disabled decide: a type has an entry only while somebody holds it
 * back.
 */
#include "Core/Base/Device/AppEventRelay.hpp"

#include "Engine/Application.hpp"
#include "Engine/Log.hpp"
#include "Engine/Time.hpp"

#include <fmt/format.h>
#include <stdexcept>

namespace Corvanne::Core {

namespace {

constexpr AppEventType PauseAndFocus[] = {AppEventType::FocusGain, AppEventType::FocusLost, AppEventType::Paused,
                                          AppEventType::Resumed};

} // namespace

void IAppEventRelay::DisablePauseAndFocusEvents() { DisableEvents(PauseAndFocus); }
void IAppEventRelay::EnablePauseAndFocusEvents() { EnableEvents(PauseAndFocus); }
Subscription IAppEventRelay::HoldPauseAndFocusEvents()
{
    DisablePauseAndFocusEvents();
    // The handle keeps a bare pointer to the relay, so the relay must outlive it.
    return Subscription([this] { EnablePauseAndFocusEvents(); });
}

void AppEventRelay::Initialize()
{
    _subscriptions += Application::Focus().SubscribeChanges(
        [this](bool focus) { Fire(focus ? AppEventType::FocusGain : AppEventType::FocusLost); });
    _subscriptions += Application::Paused().SubscribeChanges(
        [this](bool paused) { Fire(paused ? AppEventType::Paused : AppEventType::Resumed); });
    _subscriptions += Application::Quitting().Subscribe([this] { Fire(AppEventType::AppQuit); });
}

void AppEventRelay::EnableEvent(AppEventType type)
{
    auto disabled = _disabled.find(type);
    if (disabled == _disabled.end())
        throw std::logic_error("Can't enable event " + Utilities::EnumName(type) + " - it is already enabled");
    // The entry has to go at zero, because Fire asks only whether there is one. After two
    // DisableEvent calls the first EnableEvent leaves 1 and the second removes it.
    if (--disabled->second == 0)
        _disabled.erase(disabled);
}

void AppEventRelay::DisableEvents(std::span<const AppEventType> types)
{
    for (auto type : types)
        DisableEvent(type);
    LogCounters(types);
}

void AppEventRelay::EnableEvents(std::span<const AppEventType> types)
{
    // If one throws, the types before it stay counted down and nothing is logged.
    for (auto type : types)
        EnableEvent(type);
    LogCounters(types);
}

// Tells who still holds an event back, when one never comes again.
void AppEventRelay::LogCounters([[maybe_unused]] std::span<const AppEventType> types) const
{
#ifdef ENABLE_CORE_LOGGING
    std::string counters;
    for (auto type : types) {
        // A look-up with find adds no entry; an entry of 0 would hold the event back.
        auto disabled = _disabled.find(type);
        counters +=
            fmt::format("{} ({}); ", Utilities::EnumName(type), disabled == _disabled.end() ? 0 : disabled->second);
    }
    Log::Info(fmt::format("[{}][AppEventRelay]: {}", Time::FrameCount(), counters));
#endif
}

void AppEventRelay::Fire(AppEventType type)
{
    if (!_disabled.contains(type))
        _eventFired.Publish(type);
}

} // namespace Corvanne::Core

/*
 * Listens for released keys from construction until Dispose, and hands the Back key to the last
 * entry of the list.
 */
#include "Core/Systems/PlatformNavigationStack.hpp"

#include "Engine/Input/EventSystem.hpp"

namespace Corvanne::Core {

PlatformNavigationStack::PlatformNavigationStack()
{
    _disposable = EventSystem::KeyUp().Subscribe([this](int key) {
        if (key == BackKeyCode)
            OnReleased();
    });
}

void PlatformNavigationStack::OnReleased()
{
    if (_actionStack.empty())
        return;
    auto newest = _actionStack.back(); // it may unsubscribe itself while it runs
    (*newest)(BackKeyCode);
}

Subscription PlatformNavigationStack::Subscribe(BackKeyHandler handler)
{
    // The shared pointer gives each entry an identity, so a handler subscribed twice is removed
    // one entry at a time.
    auto entry = std::make_shared<BackKeyHandler>(std::move(handler));
    _actionStack.push_back(entry);
    // A subscription may outlive the stack, and must not touch the list then.
    return Subscription([this, entry, alive = weak_from_this()] {
        if (!alive.expired())
            std::erase(_actionStack, entry);
    });
}

void PlatformNavigationStack::Dispose()
{
    _disposable.Dispose();
    _actionStack.clear();
}

} // namespace Corvanne::Core

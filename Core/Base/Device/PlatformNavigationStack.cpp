/*
 * Hands each release of the Back key to the last entry of a list, which subscribers join at the
 * end and leave by ending their subscription.
 */
#include "Core/Base/Device/PlatformNavigationStack.hpp"

#include "Engine/Input/EventSystem.hpp"

namespace Corvanne::Core {

PlatformNavigationStack::PlatformNavigationStack()
{
    _disposable = EventSystem::KeyUp().Subscribe([this](Key key) {
        if (key == Key::Back)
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

Subscription PlatformNavigationStack::Subscribe(SharedBackKeyHandler handler)
{
    _actionStack.push_back(handler);
    // The subscription may outlive the stack, so the weak pointer is tested before the list is
    // touched.
    return Subscription([this, handler = std::move(handler), alive = weak_from_this()] {
        if (alive.expired())
            return;
        // With A, B, A on the list, ending either subscription of A leaves B, A.
        if (auto oldest = std::ranges::find(_actionStack, handler); oldest != _actionStack.end())
            _actionStack.erase(oldest);
    });
}

void PlatformNavigationStack::Dispose()
{
    _disposable.Dispose();
    _actionStack.clear();
}

} // namespace Corvanne::Core

#pragma once

#include "Engine/Container/Roles.hpp"
#include "Engine/Object.hpp"
#include "Engine/Observables/Subscription.hpp"

#include <functional>
#include <memory>
#include <vector>

namespace Corvanne::Core {

// Called with the code of the released key. One handler may be shared by several subscribers.
using BackKeyHandler = std::function<void(int keyCode)>;
using SharedBackKeyHandler = std::shared_ptr<const BackKeyHandler>;

// Whoever wants the Back key subscribes here and holds the subscription for as long as that lasts.
struct IPlatformNavigationStack : IDisposable {
    // Ending the subscription takes away the oldest entry of this handler.
    virtual Subscription Subscribe(SharedBackKeyHandler handler) = 0;
    Subscription Subscribe(BackKeyHandler handler)
    {
        return Subscribe(std::make_shared<const BackKeyHandler>(std::move(handler)));
    }
};

// Settles who gets the Back key: each release calls only the newest handler that is still subscribed. A handler that
// does nothing consumes the key.
class PlatformNavigationStack final : public Object, public IPlatformNavigationStack {
public:
    static constexpr int BackKeyCode = 27;

    PlatformNavigationStack();
    using IPlatformNavigationStack::Subscribe;
    Subscription Subscribe(SharedBackKeyHandler handler) override;
    void Dispose() override;

private:
    void OnReleased();

    Subscription _disposable;
    std::vector<SharedBackKeyHandler> _actionStack; // the newest is the last
};

} // namespace Corvanne::Core

#pragma once

#include "Engine/Container/Roles.hpp"
#include "Engine/Object.hpp"
#include "Engine/Observables/Subscription.hpp"

#include <functional>
#include <memory>
#include <vector>

namespace Corvanne::Core {

using namespace Engine;

// Called with the code of the released key.
using BackKeyHandler = std::function<void(int keyCode)>;

// Whoever wants the Back key subscribes here and holds the subscription for as long as it wants it.
struct IPlatformNavigationStack : IDisposable {
    virtual Subscription Subscribe(BackKeyHandler handler) = 0;
};

// Settles who gets the Back key: each release calls only the newest handler that is still subscribed. A handler that
// does nothing consumes the key.
class PlatformNavigationStack final : public Object, public IPlatformNavigationStack {
public:
    static constexpr int BackKeyCode = 27;

    PlatformNavigationStack();
    Subscription Subscribe(BackKeyHandler handler) override;
    void Dispose() override;

private:
    void OnReleased();

    Subscription _disposable;
    std::vector<std::shared_ptr<BackKeyHandler>> _actionStack; // the newest is the last
};

} // namespace Corvanne::Core

#pragma once

#include "Engine/Observables/Subscription.hpp"

#include <algorithm>
#include <functional>
#include <memory>
#include <mutex>
#include <vector>

namespace Corvanne::Orbisk {

// An event that one thread may raise while others subscribe and unsubscribe. Handlers run on the raising thread, in the
// order in which they came. Whoever ends a subscription waits for a call that is under way on another thread: after
// that the handler is never running, and what it uses may go.
template <class... Args>
class CrossThreadEvent {
public:
    using Handler = std::function<void(Args...)>;

    Subscription Subscribe(Handler handler) const
    {
        auto slot = std::make_shared<Slot>();
        slot->handler = std::move(handler);
        std::lock_guard lock(_slots->mutex);
        _slots->list.push_back(slot);
        return Subscription([slot, slots = std::weak_ptr(_slots)] {
            if (auto all = slots.lock()) {
                std::lock_guard lock(all->mutex);
                std::erase(all->list, slot);
            }
            slot->End();
        });
    }

    void operator()(Args... args)
    {
        for (auto& slot : Copy())
            slot->Call(args...);
    }
    // Ends every subscription.
    void Clear()
    {
        std::vector<std::shared_ptr<Slot>> all;
        {
            std::lock_guard lock(_slots->mutex);
            all.swap(_slots->list);
        }
        for (auto& slot : all)
            slot->End();
    }

private:
    struct Slot {
        std::recursive_mutex mutex; // a handler may end its own subscription
        Handler handler;

        void Call(Args... args)
        {
            std::lock_guard lock(mutex);
            if (auto current = handler)
                current(args...);
        }
        void End()
        {
            std::lock_guard lock(mutex);
            handler = nullptr;
        }
    };
    struct Slots {
        std::mutex mutex;
        std::vector<std::shared_ptr<Slot>> list;
    };
    std::vector<std::shared_ptr<Slot>> Copy() const
    {
        std::lock_guard lock(_slots->mutex);
        return _slots->list;
    }

    std::shared_ptr<Slots> _slots = std::make_shared<Slots>();
};

} // namespace Corvanne::Orbisk

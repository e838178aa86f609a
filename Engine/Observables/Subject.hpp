#pragma once

#include "Engine/Observables/Subscription.hpp"

#include <functional>
#include <memory>
#include <vector>

namespace Corvanne {

// An event. Publishing calls the handlers at once, in the order in which they subscribed. Handlers may subscribe,
// unsubscribe and destroy the subject while they are called; whoever subscribes during a call hears only the next one.
template <class... Args>
class Subject {
public:
    using Handler = std::function<void(Args...)>;

    Subject() = default;
    Subject(const Subject&) = delete;
    Subject& operator=(const Subject&) = delete;
    ~Subject()
    {
        if (_slots)
            for (auto& slot : _slots->list)
                slot->live = false;
    }

    Subscription Subscribe(Handler handler) const
    {
        if (!_slots)
            _slots = std::make_shared<Slots>();
        auto slot = std::make_shared<Slot>(Slot{std::move(handler), true});
        _slots->list.push_back(slot);
        return Subscription([slot, slots = std::weak_ptr<Slots>(_slots)] {
            slot->live = false;
            if (auto all = slots.lock())
                all->Remove(slot);
        });
    }

    void Publish(Args... args)
    {
        if (!_slots || _slots->list.empty())
            return;
        auto slots = _slots;
        Delivery delivery(*slots);
        for (std::size_t i = 0, count = slots->list.size(); i < count; ++i) {
            auto slot = slots->list[i];
            if (slot->live)
                slot->handler(args...);
        }
    }
    void operator()(Args... args) { Publish(std::forward<Args>(args)...); }

private:
    struct Slot {
        Handler handler;
        bool live;
    };
    struct Slots {
        std::vector<std::shared_ptr<Slot>> list;
        int deliveries = 0;
        bool dirty = false;

        void Remove(const std::shared_ptr<Slot>& slot)
        {
            if (deliveries)
                dirty = true;
            else
                std::erase(list, slot);
        }
    };
    // Keeps places in the list fixed while handlers are being called.
    struct Delivery {
        Slots& slots;
        explicit Delivery(Slots& slots) : slots(slots) { ++slots.deliveries; }
        ~Delivery()
        {
            if (--slots.deliveries == 0 && std::exchange(slots.dirty, false))
                std::erase_if(slots.list, [](auto& slot) { return !slot->live; });
        }
    };
    mutable std::shared_ptr<Slots> _slots;
};

} // namespace Corvanne

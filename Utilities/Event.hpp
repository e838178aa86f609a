#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace Corvanne::Utilities {

// An event for code that must not know the engine. Handlers are called at once, in the order in which they came; they
// may come, go and raise the event again while they are called. Subscribe answers with the function that ends the
// subscription; it may be called late, twice or never.
template <class... Args>
class Event {
public:
    using Handler = std::function<void(Args...)>;

    std::function<void()> Subscribe(Handler handler)
    {
        auto slot = std::make_shared<Handler>(std::move(handler));
        _slots.push_back(slot);
        return [slot = std::weak_ptr(slot)] {
            if (auto live = slot.lock())
                *live = nullptr;
        };
    }

    void operator()(Args... args)
    {
        if (_slots.empty())
            return;
        for (auto& slot : std::vector(_slots))
            if (auto handler = *slot) // a copy: the handler may end its own subscription
                handler(args...);
        std::erase_if(_slots, [](auto& slot) { return !*slot; });
    }

private:
    std::vector<std::shared_ptr<Handler>> _slots;
};

} // namespace Corvanne::Utilities

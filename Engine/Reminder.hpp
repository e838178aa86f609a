#pragma once

#include "Engine/Observables/Subscription.hpp"

#include <functional>
#include <string>
#include <sys/types.h>

namespace Corvanne {

// One of the desktop's own notifications, with an ear for the click on it where the desktop tells. It takes no time of
// anybody's, however long nobody answers, and is taken back with this object.
class Reminder final {
public:
    Reminder(const std::string& title, const std::string& text, std::function<void()> clicked);
    Reminder(const Reminder&) = delete;
    ~Reminder() { End(); }

private:
    void Look();
    void End();

    std::function<void()> _clicked;
    pid_t _program = 0; // 0 once it is let go
    int _answer = -1;
    Disposables _watches;
};

} // namespace Corvanne

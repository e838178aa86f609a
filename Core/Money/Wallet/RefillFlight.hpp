#pragma once

#include "Core/Money/Wallet/RefillObject.hpp"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace Corvanne::Core {

// A gain on its way: a few icons, which share what it is worth, follow each other to the counter.
class RefillFlight {
public:
    std::string Currency;
    int Value = 0;                 // that has not arrived yet
    float Delay = 0;               // seconds until it begins
    Handle<RefillObject> Preview;  // it begins there, else in the middle of the screen
    std::optional<Vector3> Finish; // in place of the counter
    bool ShowBackground = true;

    void Start(const std::function<RefillObject&()>& makeIcon);
    bool IsStarted() const { return !_icons.empty(); }
    float Age() const { return IsStarted() ? _icons.front().seconds : 0; } // seconds since the start
    // Hands over each icon that has arrived. False once all are gone.
    bool Move(float seconds, Vector2 finish, const std::function<void(RefillObject&)>& arrive);
    // The first icon that is there.
    RefillObject* Icon() const;
    void DestroyIcons();

private:
    struct Flying {
        Handle<RefillObject> icon;
        float seconds; // since it sprang up
        RefillObject::Way way;
        bool hasArrived = false;
    };
    std::vector<Flying> _icons;
};

} // namespace Corvanne::Core

#pragma once

#include "Core/Analytics/AnalyticsEvent.hpp"

namespace Corvanne::Pimbrel {

// A moment of the game that says all by its name and a few values, such as "pause_screen_open".
class GameEvent final : public Core::AnalyticsEvent {
public:
    explicit GameEvent(std::string name, Core::AnalyticsParams params = {})
        : AnalyticsEvent(std::move(name), std::move(params))
    {
    }
};

} // namespace Corvanne::Pimbrel

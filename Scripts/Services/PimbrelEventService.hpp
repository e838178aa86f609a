#pragma once

#include "Core/App/Services/Service.hpp"

namespace Corvanne::Core {
class AnalyticsService;
}

namespace Corvanne::Pimbrel {

class PimbrelProgressService;

// Hears of every moment of the game that others want to know about, and tells them.
class PimbrelEventService final : public Core::Service {
public:
    void Construct(Core::AnalyticsService& analytics, PimbrelProgressService& progress)
    {
        _analytics = &analytics;
        _progress = &progress;
    }

    // Before the next attempt is counted.
    void LevelFailed();

    std::string LogTag() const override { return "Events"; }

private:
    Core::AnalyticsService* _analytics = nullptr;
    PimbrelProgressService* _progress = nullptr;
};

} // namespace Corvanne::Pimbrel

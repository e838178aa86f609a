#pragma once

#include "Core/Base/Services/Service.hpp"

namespace Corvanne::Core {

class QuellonService;
class AnalyticsService;
class CommonProfile;

// Reports each of the first ten minutes that the player spends in the game on the day of the first start.
class DayOneSessionTimeService final : public Service {
public:
    static constexpr int LifeTimeLimitHours = 24;
    static constexpr int MinutesLimit = 10;

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void CountFrame();

    Need<AnalyticsService> _analytics{this};
    Ready<CommonProfile> _profile{this};
    float _playTime = 0; // seconds
    After<QuellonService> _after{this};
};

} // namespace Corvanne::Core

#pragma once

#include "Core/App/Services/Service.hpp"

namespace Corvanne::Core {

class AnalyticsService;
class CommonProfile;

// Reports each of the first ten minutes that the player spends in the game on the day of the first start.
class DayOneSessionTimeService final : public Service {
public:
    static constexpr int LifeTimeLimitHours = 24;
    static constexpr int MinutesLimit = 10;

    void Construct(AnalyticsService& analytics, CommonProfile& profile);

protected:
    std::vector<RequireService> Requirements() const override;
    Engine::Task<> InitializeAsync(std::stop_token token) override;

private:
    void CountFrame();

    AnalyticsService* _analytics = nullptr;
    CommonProfile* _profile = nullptr;
    float _playTime = 0; // seconds
};

} // namespace Corvanne::Core

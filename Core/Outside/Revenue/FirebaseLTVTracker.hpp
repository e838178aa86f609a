#pragma once

#include "Core/Base/Services/Service.hpp"

namespace Corvanne::Core {

class AnalyticsConfig;
class AnalyticsProfile;
class CommonProfile;
class ConfigService;
class FirebaseDriver;
class FirebaseInitializer;

// Tells analytics when the player's worth passes one of a row of thresholds.
class FirebaseLTVTracker final : public Service {
public:
    bool IsEnabled() const;

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void OnChanged(double dollars);

    std::size_t _next = 0; // threshold
    Need<AnalyticsConfig> _config{this};
    Ready<AnalyticsProfile> _analyticsProfile{this};
    Ready<CommonProfile> _profile{this};
    Ready<FirebaseDriver> _driver{this};
    After<FirebaseInitializer, ConfigService> _after{this};
};

} // namespace Corvanne::Core

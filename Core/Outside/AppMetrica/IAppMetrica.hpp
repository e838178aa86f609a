#pragma once

#include "Core/Base/Analytics/AnalyticsConfig.hpp"
#include "Utilities/NamedValues.hpp"

namespace Corvanne::Core {

// An outside service for analytics.
struct IAppMetrica {
    virtual void Activate(const AppMetricaConfig& settings, bool isLogging) = 0;
    virtual void ReportEvent(const std::string& name, const Utilities::NamedValues& params) = 0;
    // What is known of the player, under the player's id. Names keep their values until they get others.
    virtual void ReportUserProfile(const std::string& userId, const Utilities::NamedValues& attributes) = 0;
    virtual ~IAppMetrica() = default;
};

} // namespace Corvanne::Core

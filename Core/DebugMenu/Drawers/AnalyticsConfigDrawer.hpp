#pragma once

#include "Core/Analytics/Config/AnalyticsConfig.hpp"
#include "Core/DebugMenu/ConfigSectionDrawer.hpp"

namespace Corvanne::Core {

// What each analytics back end gets to know, down to single parameters of events.
class AnalyticsConfigDrawer final : public ConfigSectionDrawer<AnalyticsConfig> {
public:
    bool Draw(Utilities::Prefs& prefs, AnalyticsConfig& config) override;

private:
    template <std::derived_from<AnalyticsDriverConfig> Driver>
    static bool DrawAnalyticsDriver(Utilities::Prefs& prefs, Driver& driver, const std::string& label);
};

} // namespace Corvanne::Core

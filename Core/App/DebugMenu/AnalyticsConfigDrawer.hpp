#pragma once

#include "Core/App/DebugMenu/ConfigSectionDrawer.hpp"
#include "Core/Base/Analytics/AnalyticsConfig.hpp"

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

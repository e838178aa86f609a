#pragma once

#include "Core/App/TabBar/TabBarSelector.hpp"

namespace Corvanne::Core {

class AnalyticsService;

// The button of a tab with settings. It logs when the player comes and goes.
class SettingsTabBarSelector final : public TabBarSelector {
public:
    void Construct() override;
    static void Describe(MemberTable& table) { TabBarSelector::Describe(table); }

private:
    Need<AnalyticsService> _analytics{this};
};

} // namespace Corvanne::Core

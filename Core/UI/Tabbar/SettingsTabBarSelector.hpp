#pragma once

#include "Core/UI/Tabbar/TabBarSelector.hpp"

namespace Corvanne::Core {

class AnalyticsService;

// The button of a tab with settings. It logs when the player comes and goes.
class SettingsTabBarSelector final : public TabBarSelector {
public:
    using Inherits = TabBarSelector;
    void Construct(AnalyticsService& analytics);
    static void Describe(MemberTable& table) { TabBarSelector::Describe(table); }
};

} // namespace Corvanne::Core

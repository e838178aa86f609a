/*
 * Logs when a settings tab is shown and hidden. Construct subscribes to both, and holds the
 * service by reference, so it has to outlive the subscriptions.
 */
#include "Core/UI/Tabbar/SettingsTabBarSelector.hpp"

#include "Core/Analytics/AnalyticsService.hpp"
#include "Core/Analytics/Events/AppEvents.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(SettingsTabBarSelector);

void SettingsTabBarSelector::Construct(AnalyticsService& analytics)
{
    UntilDestroyed() += OnShow().Subscribe([&analytics] { analytics.LogEvent(SettingsOpenEvent()); });
    UntilDestroyed() += OnHide().Subscribe([&analytics] { analytics.LogEvent(SettingsCloseEvent()); });
}

} // namespace Corvanne::Core

/*
 * Logs an open event when the selector reports being shown and a close event when hidden, through
 * subscriptions that last until it is destroyed.
 */
#include "Core/App/TabBar/SettingsTabBarSelector.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/AppEvents.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(SettingsTabBarSelector);

void SettingsTabBarSelector::Construct()
{
    UntilDestroyed() += OnShow().Subscribe([this] { _analytics->LogEvent(SettingsOpenEvent()); });
    UntilDestroyed() += OnHide().Subscribe([this] { _analytics->LogEvent(SettingsCloseEvent()); });
}

} // namespace Corvanne::Core

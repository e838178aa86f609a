/*
 * Logs an event for the banner's close button, then leaves the hiding itself to the base class.
 */
#include "Scripts/App/PimbrelBannerBackground.hpp"

#include "Core/Analytics/AnalyticsService.hpp"
#include "Scripts/Quellon/Events/ScreenEvents.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelBannerBackground);

void PimbrelBannerBackground::HideByCloseButton()
{
    _analytics->LogEvent(BannerCloseButtonEvent());
    BannerBackground::HideByCloseButton();
}

} // namespace Corvanne::Pimbrel

/*
 * Logs the tap on the close button, then leaves the hiding to the base class.
 */
#include "Game/Components/PimbrelBannerBackground.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Game/Events/ScreenEvents.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelBannerBackground);

void PimbrelBannerBackground::HideByCloseButton()
{
    _analytics->LogEvent(BannerCloseButtonEvent());
    BannerBackground::HideByCloseButton();
}

} // namespace Corvanne::Pimbrel

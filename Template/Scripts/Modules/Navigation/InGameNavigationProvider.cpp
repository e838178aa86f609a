/*
 * Leads from a running order back to the menu by a link, once the screen is free.
 */
#include "Template/Scripts/Modules/Navigation/InGameNavigationProvider.hpp"

#include "Scripts/Navigation/LaunchSourceHelper.hpp"
#include "Scripts/Services/ScreenWatch.hpp"
#include "Template/Scripts/Modules/Gameplay/OrderPlayer.hpp"

namespace Corvanne::Pimbrel {

InGameNavigationProvider::InGameNavigationProvider() = default;
InGameNavigationProvider::~InGameNavigationProvider() = default;

Task<> InGameNavigationProvider::GoToMeta(LinkTarget target)
{
    // False means that the wait ended without a free screen, so the order goes on.
    if (!co_await _screen->WaitUntilFree(_lifetime->Token(), OnScreen::Campaigns))
        co_return;
    // Kept before leaving, so that the link is already stored when the order ends.
    _launchSourceHelper->Keep(target.Link);
    co_await _player->Leave();
}

} // namespace Corvanne::Pimbrel

/*
 * Answers a link during a level by waiting for a free moment, storing the link and finishing the
 * level with the menu as its result.
 */
#include "Modules/Gameplay/InGameNavigationProvider.hpp"

#include "Core/Panels/PanelHelper.hpp"
#include "Game/Offers/BasePromoPanel.hpp"
#include "Game/Services/LaunchSourceHelper.hpp"
#include "Game/Services/ScreenWatch.hpp"
#include "Modules/Gameplay/OrderPlayer.hpp"

namespace Corvanne::Pimbrel {

Task<> InGameNavigationProvider::GoToMeta(LinkTarget target)
{
    // An offer inside a popup goes with it; others want their answer.
    auto isFree = [this] { return IsPromoShown() || _screen->IsFree(OnScreen::Campaigns); };
    // False means that the module ended during the wait, so there is no level left to leave.
    if (!co_await TryWaitUntil(isFree, _lifetime->Token()))
        co_return;
    _launchSourceHelper->Keep(target.Link);
    co_await _player->Leave();
}

bool InGameNavigationProvider::IsPromoShown() const
{
    return std::ranges::any_of(_panels->Panels(), [](auto panel) { return dynamic_cast<BasePromoPanel*>(panel); });
}

} // namespace Corvanne::Pimbrel

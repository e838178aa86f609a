/*
 * Tells whether anything of the kinds the caller names lies over the screen: each flag is tested
 * by its bit, and only then is the service behind it asked. The waiting form repeats the same test
 * until it passes.
 */
#include "Game/Services/ScreenWatch.hpp"

#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Pimbrel {

bool ScreenWatch::IsFree(OnScreen what) const
{
    // Everything is 1 + 4 + 8 + 16 = 29, which lacks the bubble's 2.
    auto counts = [=](OnScreen one) { return (static_cast<int>(what) & static_cast<int>(one)) != 0; };
    auto isPopupShown = [this] {
        return _bubble ? _panels->IsAnyPopupShown({_bubble->PanelType()}) : _panels->IsAnyPopupShown();
    };
    return !(counts(OnScreen::Popups) && isPopupShown()) &&
           !(counts(OnScreen::Bubble) && _bubble && _bubble->State() == Core::PanelLoaderState::Showing) &&
           !(counts(OnScreen::Refills) && _refill->InProgress()) &&
           !(counts(OnScreen::Purchases) && _purchases->IsInProgress()) &&
           !(counts(OnScreen::Campaigns) && _quellon->AnyCampaignInProgress());
}

Task<bool> ScreenWatch::WaitUntilFree(std::stop_token token, OnScreen what) const
{
    return TryWaitUntil([=, this] { return IsFree(what); }, token);
}

} // namespace Corvanne::Pimbrel

/*
 * Carries out a link's request in the menu. A target is either a screen, reached through the tab
 * bar's navigator, or a spot, handed to the campaign service. Both routes wait for the tab bar to
 * show, then clear popups and running campaigns out of the way, and stop quietly if either wait
 * answers false. The work runs detached, so the caller gets control back at once and learns no
 * result.
 */
#include "Modules/Menu/MetaNavigationProvider.hpp"

#include "Core/App/Settings/SettingsPanel.hpp"
#include "Core/App/TabBar/TabBarPanel.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Money/Social/ContactUsAlertPanel.hpp"
#include "Core/Money/Social/SocialConfig.hpp"
#include "Core/Panels/PanelHelper.hpp"
#include "Core/Panels/SystemPanels/RatePopup.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "Modules/PanelIds.hpp"

namespace Corvanne::Pimbrel {

void MetaNavigationProvider::GoTo(const LinkTarget& target)
{
    switch (target.Place) {
    case LinkTarget::Place::Home:
        return Detach(GoToScreen(PanelIds::Home));
    case LinkTarget::Place::DailyChallenge:
        _sessionInfo->DailyChallengeEntry = DailyChallengeEntry::DeeplinkPromo;
        return Detach(GoToScreen(PanelIds::DailyChallenge));
    case LinkTarget::Place::Spot:
        return Detach(GoToSpot(target.Spot));
    }
}

// The id is taken by value because the detached task can outlive the caller's argument.
Task<> MetaNavigationProvider::GoToScreen(std::string id)
{
    if (!co_await WaitForTabBar())
        co_return;
    auto& navigator = _tabBar->GetPanel()->ScreenNavigator;
    auto screen = navigator.GetScreen(id);
    // An unknown screen, or the one already shown, ends here before any popup is closed for it.
    if (screen && screen != navigator.Current() && co_await ClearTheWay())
        _tabBar->GetPanel()->NavigateTo(id, true);
}

Task<> MetaNavigationProvider::GoToSpot(std::string spot)
{
    if (co_await WaitForTabBar() && co_await ClearTheWay())
        co_await _quellon->RequestCampaign(std::move(spot), _lifetime->Token());
}

Task<bool> MetaNavigationProvider::WaitForTabBar()
{
    return TryWaitUntil(
        [this] {
            auto tabBar = _tabBar->GetPanel();
            return tabBar && tabBar->State() == Core::PanelState::Show;
        },
        _lifetime->Token());
}

Task<bool> MetaNavigationProvider::ClearTheWay()
{
    co_await TryCloseOtherPopups();
    // A campaign that has a tab of its own ends when the player leaves that.
    auto& tabBar = *_tabBar->GetPanel();
    if (auto screen = tabBar.ScreenNavigator.Current(); screen && screen->Selector().IsCreativePanel())
        tabBar.NavigateTo(PanelIds::Home, true);
    // Settings aren't closed from here but waited for, as is a running campaign.
    co_return co_await TryWaitWhile(
        [this] { return _panelHelper->IsAnyPopupShown<Core::SettingsPanel>() || _quellon->AnyCampaignInProgress(); },
        _lifetime->Token());
}

Task<> MetaNavigationProvider::TryCloseOtherPopups()
{
    // Handles are gathered first because hiding a panel may change the list being walked. Each is
    // tested again before use, since its panel may go while an earlier one is hiding.
    std::vector<Handle<Core::Panel>> questions;
    for (auto panel : _panelHelper->Panels())
        if (dynamic_cast<Core::ContactUsAlertPanel*>(panel) || dynamic_cast<Core::RatePopup*>(panel))
            questions.emplace_back(*panel);
    // Whoever goes elsewhere isn't asked what they disliked.
    auto offersSupport = std::exchange(_socialConfig->RateUsSupportEnabled, false);
    // Puts the old value back however the coroutine ends, so the switch is off only while the
    // questions close.
    Subscription restore([this, offersSupport] { _socialConfig->RateUsSupportEnabled = offersSupport; });
    for (auto& panel : questions)
        if (panel)
            co_await panel->HideAsync();
}

} // namespace Corvanne::Pimbrel

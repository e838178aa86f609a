/*
 * Fills the play button's text with the current order number and opens the settings from a button.
 * While the settings are up, the tab bar takes no input and further clicks are ignored.
 */
#include "Modules/Menu/PimbrelMenuMainPanel.hpp"

#include "Game/Services/PimbrelEventService.hpp"
#include "Game/Services/PimbrelProgressService.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelMenuMainPanel);

void PimbrelMenuMainPanel::Describe(MemberTable& table)
{
    HomePanel::Describe(table);
    table.Member("SettingsButton", &PimbrelMenuMainPanel::_settingsButton).Required();
    table.Member("PlayText", &PimbrelMenuMainPanel::_playTMP).Required();
    // Not required: a scene without it keeps the default key from the header.
    table.Member("PlayKey", &PimbrelMenuMainPanel::_playKey);
}

void PimbrelMenuMainPanel::Initialize()
{
    HomePanel::Initialize();
    _playTMP->Text = _localizer->Translate(_playKey, {_progress->CurrentOrderNumber()});
    _disposers += _settingsButton->Clicked().Subscribe([this] { Detach(ShowSettings()); });
}

Task<> PimbrelMenuMainPanel::ShowSettings()
{
    if (std::exchange(_isInSettings, true))
        co_return;
    Subscription end([this] { _isInSettings = false; });
    auto still = _tabBarPanel->GetPanel()->Input().InteractableElement().Disable();
    auto settings = co_await _settingsPanel->LoadPanel();
    co_await settings->ShowAndWaitForHideAsync();
    // Ended by hand, not at the end of the scope, so the tab bar takes input again before the
    // trigger fires.
    still.Dispose();
    _events->MainScreenOpenedTrigger();
}

} // namespace Corvanne::Pimbrel

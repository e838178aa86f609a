/*
 * Fills the home screen and passes its clicks on. Init writes the level label, wires the buttons
 * and shows or hides the bonus nodes by ProgressConfig; Begin starts the chest later, once the
 * menu runs. Play and tutorial clicks go out as subjects, while a coins click goes to the event
 * service.
 */
#include "Modules/Menu/HomePanel.hpp"

#include "Core/Offers/Bonuses/DailyGiftController.hpp"
#include "Core/Offers/Bonuses/ProgressChestController.hpp"
#include "Game/Configs/ProgressConfig.hpp"
#include "Game/Services/PimbrelEventService.hpp"
#include "Game/Services/PimbrelProgressService.hpp"

namespace Corvanne::Pimbrel {

void HomePanel::Describe(MemberTable& table)
{
    Panel::Describe(table);
    table.Member("LevelText", &HomePanel::_levelTMP).Required();
    table.Member("PlayButton", &HomePanel::_playButton).Required();
    // The handles from here on may be empty, so they are tested before use.
    table.Member("CoinsButton", &HomePanel::_coinsButton);
    table.Member("DailyGift", &HomePanel::_dailyGift);
    table.Member("ProgressChest", &HomePanel::_progressChest);
    table.Member("MenuTutorialRoot", &HomePanel::_menuTutorialRoot);
    table.Member("DailyChallengeTutorialBackgroundButton", &HomePanel::_dailyChallengeTutorialBackgroundButton);
    table.Member("LevelKey", &HomePanel::_levelKey);
    table.Member("LevelLoopKey", &HomePanel::_levelLoopKey);
}

void HomePanel::Init(LevelSelected onLevelSelected)
{
    ShowLevel();
    UntilDestroyed() += _playButton->Clicked().Subscribe([this, onLevelSelected] {
        // Listeners hear of the click first, because the callback ends the menu.
        _playButtonClick.Publish();
        onLevelSelected();
    });
    if (_dailyChallengeTutorialBackgroundButton)
        UntilDestroyed() += _dailyChallengeTutorialBackgroundButton->Clicked().Subscribe(
            [this] { _tutorialBackgroundClick.Publish(); });
    if (_coinsButton)
        UntilDestroyed() += _coinsButton->Clicked().Subscribe([this] { OnHomeCoinsButton(); });
    if (_dailyGift)
        _dailyGift->SetActive(_progressConfig->DailyGiftEnabled);
    if (_progressChest)
        _progressChest->SetActive(_progressConfig->ProgressChestEnabled);
}

void HomePanel::Begin()
{
    if (_progressChest)
        _progressChest->Begin();
}

void HomePanel::OnHomeCoinsButton()
{
    // The handler captures the event service and not this panel, so it doesn't reach back into the
    // panel when it runs.
    Detach(_events->CampaignResultHandler([events = &*_events] { return events->HomeCoins(); }));
}

std::string HomePanel::LevelText() const
{
    // In Common mode order 12 puts 12 into the text under _levelKey; Repeat shows a text without a
    // number, and other modes leave the label empty.
    switch (_progress->CurrentMode()) {
    case Gameplay::ModesType::Common:
        return _localizer->Translate(_levelKey, {_progress->CurrentOrderNumber()});
    case Gameplay::ModesType::Repeat:
        return _localizer->Translate(_levelLoopKey);
    default:
        return {};
    }
}

void HomePanel::SetTutorialRootEnabled(bool isEnabled)
{
    if (_menuTutorialRoot)
        _menuTutorialRoot->SetActive(isEnabled);
}

} // namespace Corvanne::Pimbrel

#pragma once

#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Core/Panels/Panel.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Core {
class DailyGiftController;
class ProgressChestController;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class PimbrelEventService;
class PimbrelProgressService;
class ProgressConfig;

// The menu's first screen: what comes next, and the button that begins it.
class HomePanel : public Core::Panel {
public:
    using LevelSelected = std::function<void()>;

    void Init(LevelSelected onLevelSelected);
    // The player sees it now.
    void Begin();
    // Names the order that comes next.
    void ShowLevel() { _levelTMP->Text = LevelText(); }
    Button& PlayButton() const { return *_playButton; }
    // Before the level begins.
    const Subject<>& OnPlayButtonClick() const { return _playButtonClick; }
    // What a tutorial puts behind the screen's buttons.
    void SetTutorialRootEnabled(bool isEnabled);
    const Subject<>& OnDailyChallengeTutorialBackgroundClick() const { return _tutorialBackgroundClick; }

    static void Describe(MemberTable& table);

protected:
    std::string LevelText() const;
    void OnHomeCoinsButton();

    Need<Core::ILocalizer> _localizer{this};
    Need<PimbrelProgressService> _progress{this};
    Need<PimbrelEventService> _events{this};
    Need<ProgressConfig> _progressConfig{this};

private:
    Handle<Label> _levelTMP;
    Handle<Button> _playButton, _coinsButton;
    Handle<Core::DailyGiftController> _dailyGift;
    Handle<Core::ProgressChestController> _progressChest;
    Handle<Node> _menuTutorialRoot;
    std::string _levelKey = "home.screen.level.core.template", _levelLoopKey = "level.core.template";
    Handle<Button> _dailyChallengeTutorialBackgroundButton;
    Subject<> _playButtonClick, _tutorialBackgroundClick;
};

} // namespace Corvanne::Pimbrel

/*
 * Declares a home screen with a level label, a play button, a coins button and a tutorial node,
 * for a derived panel to extend. Construct receives the services and Init the callback for a
 * chosen level. Clicks on play are also offered as a subject, handed out by const reference.
 */
#pragma once

#include "Core/Systems/Localization/ILocalizer.hpp"
#include "Core/UI/Panels/Panel.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Pimbrel {

using namespace Engine;

class PimbrelEventService;
class PimbrelProgressService;

// The menu's first screen: what comes next, and the button that begins it.
class HomePanel : public Core::Panel {
public:
    using Inherits = Core::Panel;
    using LevelSelected = std::function<void()>;

    void Construct(Core::ILocalizer& localizer, PimbrelProgressService& progress, PimbrelEventService& events);

    void Init(LevelSelected onLevelSelected);
    // Writes straight through the label's handle, so the label has to be set before this is
    // called.
    void SetLevelText(std::string text) { _levelTMP->Text = std::move(text); }
    Button& PlayButton() const { return *_playButton; }
    // Before the level begins.
    const Subject<>& OnPlayButtonClick() const { return _playButtonClick; }
    void SetTutorialRootEnabled(bool isEnabled);

    static void Describe(MemberTable& table);

protected:
    std::string LevelText() const;
    void OnHomeCoinsButton();

    // Plain pointers, null until they are set; the panel does not own what they point to.
    Core::ILocalizer* _localizer = nullptr;
    PimbrelProgressService* _progress = nullptr;
    PimbrelEventService* _events = nullptr;

private:
    Handle<Label> _levelTMP;
    Handle<Button> _playButton, _coinsButton;
    Handle<Node> _menuTutorialRoot;
    std::string _levelKey = "home.screen.level.core.template", _levelLoopKey = "level.core.template";
    Subject<> _playButtonClick;
};

} // namespace Corvanne::Pimbrel

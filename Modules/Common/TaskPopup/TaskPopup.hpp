#pragma once

#include "Core/Panels/Popup.hpp"
#include "Engine/Render/Label.hpp"
#include "Modules/Common/TaskPopup/BoostContainer.hpp"

namespace Corvanne::Core {
class Wallet;
struct ILocalizer;
struct IPlatformNavigationStack;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class MenuToken;
class PimbrelEventService;
class PimbrelProgressService;

// Stands before a level: it names it, and the player may choose boosters for it. They pay for them when they play. The
// game does without it until "TaskPopup" of the panels' settings names a template.
class TaskPopup final : public Core::PopupWith<bool> {
public:
    // Whether the player wants to play. Whoever asked hides the popup.
    Task<bool> ShowAndWaitForTaskPopupResult(std::optional<bool> instantShow = {},
                                             std::optional<bool> instantHide = {});
    void SetPlayButtonText(const std::string& value, bool isKey);
    void BoostContainerOnStateChanged(const std::string& id, BoostContainerState state);

    void Destroyed() override;
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void DeInitialize() override;

private:
    void Localize();
    Task<> Answer(bool isPlaying);

    Handle<Node> _layoutGroup;
    Handle<Button> _playButton, _closeButton;
    Handle<Label> _levelText, _goalText, _boostersSelectionText, _playText;
    std::string _levelKey = "home.screen.level.core.template", _levelLoopKey = "level.core.template";
    std::string _goalKey = "start.screen.your.goal.core.template";
    std::string _boostersSelectionKey = "boosters.core.template", _playKey = "start.screen.play.core.template";
    std::optional<CompletionSource<bool>> _resultToken;
    Need<Core::ILocalizer> _localizer{this};
    Need<Core::IPlatformNavigationStack> _navigationStack{this};
    Need<Core::Wallet> _wallet{this};
    Need<PimbrelProgressService> _progress{this};
    Need<PimbrelEventService> _events{this};
    Need<MenuToken> _levelStartToken{this};
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Core/Panels/IPanel.hpp"
#include "Game/Tutorial/TutorialScenario.hpp"
#include "Modules/PanelIds.hpp"

namespace Corvanne::Pimbrel {

class HomePanel;
class TutorialHand;

// A hand taps the Play button until the player does. Nobody is shown it yet: whoever begins it chooses the record under
// which it counts.
class PlayRegularTutorial final : public TutorialScenario {
public:
    explicit PlayRegularTutorial(TutorialType type) : _type(type) {}
    TutorialType Type() const override { return _type; }

    // Out of sight for a while; the button doesn't end the tutorial then.
    Property<bool> IsTemporaryHide;

protected:
    Task<> Play() override;
    void TakeDown() override { _shown.Clear(); }

private:
    TutorialType _type;
    Need<Core::IPanel<Core::Panel>, PanelIds::Home> _menuPanel{this};
    Disposables _shown;
};

} // namespace Corvanne::Pimbrel

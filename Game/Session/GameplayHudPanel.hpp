#pragma once

#include "Core/Panels/Panel.hpp"
#include "Game/Components/AdditionalBoxRefillTarget.hpp"

#include <functional>

namespace Corvanne::Pimbrel {

// What stands around every board: the pause button, and what makes room when a board is packed.
class GameplayHudPanel : public Core::Panel {
public:
    std::vector<Handle<Node>> WinStateInvisibleObjects;
    // Lets a part of the HUD come or go.
    static void Fade(Node& node, bool isVisible);

    void Init(std::function<void()> pause);
    void ChangeMenuButtonsVisible(bool isVisible) { Fade(_pauseButton->GetNode(), isVisible); }
    // The counter to which plates fly.
    AdditionalBoxRefillTarget* FlexBoxTarget() const { return _flexBoxTarget; }

    static void Describe(MemberTable& table);

private:
    Handle<Button> _pauseButton;
    Handle<AdditionalBoxRefillTarget> _flexBoxTarget;
};

} // namespace Corvanne::Pimbrel

/*
 * Shows a tapping hand on the home screen and waits for a press of the Play button. A home screen
 * without a hand ends the tutorial at once.
 */
#include "Modules/Menu/PlayRegularTutorial.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Game/Tutorial/TutorialHand.hpp"
#include "Modules/Menu/HomePanel.hpp"

namespace Corvanne::Pimbrel {

Task<> PlayRegularTutorial::Play()
{
    auto token = Token();
    co_await WaitUntil([this] { return _menuPanel->State() == Core::PanelLoaderState::Showing; }, token);
    Handle home = dynamic_cast<HomePanel*>(_menuPanel->GetPanel());
    Handle hand = home ? home->GetNode().GetInChildren<TutorialHand>(true) : nullptr;
    if (!hand)
        co_return;
    bool isPressed = false;
    // A press while the hand is hidden leaves the flag false, so the wait goes on.
    auto pressing = home->OnPlayButtonClick().Subscribe([&] { isPressed = !IsTemporaryHide; });
    _shown.Add([hand] {
        if (hand)
            hand->Hide();
    });
    // Only this subscription sets the hand tapping.
    _shown += IsTemporaryHide.Subscribe(
        [hand](bool isHidden) { isHidden ? hand->Hide() : hand->Click(hand->GetNode().WorldPosition()); });
    co_await WaitUntil([&] { return isPressed; }, token);
}

} // namespace Corvanne::Pimbrel

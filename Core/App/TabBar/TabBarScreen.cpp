/*
 * Turns a screen's node on while it is visible and blocks its touches in every state but Show.
 */
#include "Core/App/TabBar/TabBarScreen.hpp"

#include "Engine/Input/Raycaster.hpp"
#include "Engine/Scene/Templates.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(TabBarScreen);

void TabBarScreen::Initialize(TabBarSelector& selector)
{
    _selector = selector;
    _interactableElement = TabBarInteractableElement(GetNode().Add<Raycaster>());
    GetNode().Layer = Layers::Index("SystemUI");
}

void TabBarScreen::Change(TabBarScreenState state)
{
    if (_state == state)
        return;
    GetNode().SetActive(IsVisible(state));
    // One block is held at a time, so going from Moving to Hide adds no second one.
    if (state == TabBarScreenState::Show)
        _interactableDisposable.Dispose();
    else if (!_interactableDisposable)
        _interactableDisposable = _interactableElement.Disable();
    // Written last, so that subscribers find the node already switched.
    _state = state;
}

} // namespace Corvanne::Core

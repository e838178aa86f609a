#pragma once

#include "Core/App/TabBar/NavigatorInputDisabledDrags.hpp"
#include "Core/App/TabBar/TabBarSelector.hpp"
#include "Core/Panels/IPanel.hpp"

namespace Corvanne::Core {

enum class TabBarScreenState { None, Hide, Show, Moving };
constexpr bool IsVisible(TabBarScreenState state)
{
    return state == TabBarScreenState::Show || state == TabBarScreenState::Moving;
}

// Holds one screen of a tab bar. It answers to touches only while it stands still.
class TabBarScreen final : public Component {
public:
    IPanel<>* Panel = nullptr;

    void Initialize(TabBarSelector& selector);
    void OnShow() { Change(TabBarScreenState::Show); }
    void OnHide() { Change(TabBarScreenState::Hide); }
    void OnMoving() { Change(TabBarScreenState::Moving); }

    TabBarSelector& Selector() const { return *_selector; }
    const std::string& Id() const { return _selector->ScreenId; }
    bool CanNavigate() const { return _selector && _selector->CanNavigate(); }
    const Property<TabBarScreenState>& State() const { return _state; }
    TabBarInteractableElement& InteractableElement() { return _interactableElement; }
    float Width() const { return GetNode().LocalRect().width; }
    // The parts of the screen that have drags of their own; null for none.
    NavigatorInputDisabledDrags* DisabledDrags() const
    {
        return GetNode().GetInChildren<NavigatorInputDisabledDrags>(true);
    }

private:
    void Change(TabBarScreenState state);

    Handle<TabBarSelector> _selector;
    Property<TabBarScreenState> _state;
    TabBarInteractableElement _interactableElement;
    Subscription _interactableDisposable;
};

} // namespace Corvanne::Core

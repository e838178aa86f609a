#pragma once

#include "Core/App/TabBar/NavigatorInput.hpp"
#include "Engine/Widgets/ScrollView.hpp"

namespace Corvanne::Core {

// Stands on the content of a list inside a tab's screen. The first clear movement of a finger decides whether the whole
// gesture scrolls the list or moves the tabs.
class NavigatorInputScrollHelper final : public Component,
                                         public IPotentialDrag,
                                         public IBeginDrag,
                                         public IDrag,
                                         public IEndDrag {
public:
    void SetScrollEnable(bool isEnabled);

    void OnPotentialDrag(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void Disabled() override; // ends a gesture that is under way
    static void Describe(MemberTable& table);

private:
    enum class NavigatorInputMoveType { None, Drag, Scroll };

    NavigatorInput* FindInput();
    void TurnToTabs(PointerEvent& event);
    template <class TTaker>
    void SendToLists(void (TTaker::*call)(PointerEvent&), PointerEvent& event);

    std::vector<Handle<ScrollView>> _parentScrollRects;
    Handle<NavigatorInput> _navigatorInput;
    std::optional<PointerEvent> _lastPointerEventData;
    NavigatorInputMoveType _moveType = NavigatorInputMoveType::None;
};

} // namespace Corvanne::Core

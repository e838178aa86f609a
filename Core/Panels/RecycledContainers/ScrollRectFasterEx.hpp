#pragma once

#include "Engine/Widgets/ScrollView.hpp"

namespace Corvanne::Core {

// A scroll view inside other things that are dragged, such as a list on a tab's screen: what goes across its own way is
// handed to those above it.
class ScrollRectFasterEx : public ScrollView {
public:
    ScrollRectFasterEx() { FollowRate = 40; }

    void OnPotentialDrag(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnScroll(PointerEvent& event) override;
    static void Describe(MemberTable& table) { ScrollView::Describe(table); }

private:
    bool IsForOthers(Vector2 way) const;
    bool _routeToParent = false;
};

} // namespace Corvanne::Core

#pragma once

#include "Engine/Widgets/ScrollView.hpp"

namespace Corvanne::Core {

// A scroll view inside other things that are dragged, such as a list on a tab's screen: what goes across its own way is
// handed to those above it.
class ScrollRectFasterEx final : public Engine::ScrollView {
public:
    ScrollRectFasterEx() { FollowRate = 40; }

    void OnPotentialDrag(Engine::PointerEvent& event) override;
    void OnBeginDrag(Engine::PointerEvent& event) override;
    void OnDrag(Engine::PointerEvent& event) override;
    void OnEndDrag(Engine::PointerEvent& event) override;
    void OnScroll(Engine::PointerEvent& event) override;
    static void Describe(Engine::MemberTable& table) { ScrollView::Describe(table); }

private:
    bool IsForOthers(Engine::Vector2 way) const;
    bool _routeToParent = false;
};

} // namespace Corvanne::Core

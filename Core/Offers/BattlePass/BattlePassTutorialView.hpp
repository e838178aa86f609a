#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Widgets/Button.hpp"

namespace Corvanne::Core {

// Darkens the screen but for one thing, points at that, and waits until the player taps it. What the tap does is up to
// the caller: the thing itself doesn't feel it.
class BattlePassTutorialView final : public Component {
public:
    void Show(Node& element);
    // Answers whether the tap came; the token ends the wait.
    Task<bool> WaitForClick(std::stop_token token);
    void Hide();
    bool IsShowing() const { return GetNode().IsActive(); }

    void LateUpdate() override { Follow(); }
    void Destroyed() override { _lifted.Clear(); }
    static void Describe(MemberTable& table);

private:
    void Lift(Node& node, int order);
    void Follow();
    void ShowHand();

    Handle<Node> _element, _hand;
    Handle<Button> _clickArea; // lies where the element is
    Disposables _lifted;       // puts element and hand back among the others
};

} // namespace Corvanne::Core

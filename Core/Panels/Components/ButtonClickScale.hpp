#pragma once

#include "Engine/Widgets/Button.hpp"

#include <vector>

namespace Corvanne::Core {

// Makes nodes a little smaller while its own node is pressed. They take the size of its own node, not their former one.
class ButtonClickScale : public Component, public IPointerDown, public IPointerUp {
public:
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;

    void Started() override;
    void Destroyed() override;
    static void Describe(MemberTable& table);

protected:
    std::vector<Handle<Node>> _transformsToScale;

private:
    void ScaleTo(Vector2 scale);

    Handle<Button> _interactableTarget; // nothing shrinks while this one can't be used
    float _scalePercent = 0.95f;
    float _scaleTime = 0.15f;
    Vector2 _startScale{1, 1}, _targetScale{1, 1};
};

// The same for its own node.
class ButtonClickAnimator final : public ButtonClickScale {
public:
    void Created() override { _transformsToScale = {GetNode()}; }
};

} // namespace Corvanne::Core

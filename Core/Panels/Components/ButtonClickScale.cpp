/*
 * Shrinks a list of nodes when the pointer goes down and brings them back when it is lifted. Both
 * sizes are worked out once, at the start.
 */
#include "Core/Panels/Components/ButtonClickScale.hpp"

#include "Engine/Motion/Tween.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(ButtonClickScale);
SCENE_COMPONENT(ButtonClickAnimator);

void ButtonClickScale::Describe(MemberTable& table)
{
    table.Member("InteractableTarget", &ButtonClickScale::_interactableTarget);
    table.Member("TransformsToScale", &ButtonClickScale::_transformsToScale);
    table.Member("ScalePercent", &ButtonClickScale::_scalePercent);
    table.Member("ScaleTime", &ButtonClickScale::_scaleTime);
}

void ButtonClickScale::Started()
{
    _startScale = GetNode().LocalScale();
    // A node at scale 2 with the default of 0.95 is pressed down to 1.9.
    _targetScale = _startScale * _scalePercent;
}

void ButtonClickScale::OnPointerDown(PointerEvent&)
{
    if (!_interactableTarget || _interactableTarget->IsInteractable())
        ScaleTo(_targetScale);
}

// Doesn't ask the target, because one that was switched off during the press would otherwise leave
// the nodes small.
void ButtonClickScale::OnPointerUp(PointerEvent&) { ScaleTo(_startScale); }

void ButtonClickScale::ScaleTo(Vector2 scale)
{
    // Unscaled, so that buttons still respond while game time is stopped.
    for (auto& node : _transformsToScale)
        if (node)
            Tweens::ScaleTo(*node, scale, _scaleTime).Unscaled();
}

void ButtonClickScale::Destroyed()
{
    for (auto& node : _transformsToScale)
        if (node)
            Tweens::Kill(*node);
}

} // namespace Corvanne::Core

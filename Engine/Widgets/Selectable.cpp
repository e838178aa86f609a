/*
 * Turns pointer and selection events into one visible state. The event methods only set flags;
 * State() ranks those flags afresh whenever it is asked. LateUpdate polls that state through
 * FollowState, which calls ShowState on a change, and ShowState swaps the sprite at once or sets a
 * goal for tint or scale. Fade then carries the shown tint and scale towards those goals, frame by
 * frame.
 */
#include "Engine/Widgets/Selectable.hpp"

#include "Engine/Render/CanvasGroup.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Time.hpp"

namespace Corvanne {

void StateColors::Describe(MemberTable& table)
{
    table.Member("Normal", &StateColors::Normal);
    table.Member("Highlighted", &StateColors::Highlighted);
    table.Member("Pressed", &StateColors::Pressed);
    table.Member("Selected", &StateColors::Selected);
    table.Member("Disabled", &StateColors::Disabled);
    table.Member("FadeSeconds", &StateColors::FadeSeconds);
}

const Color& StateColors::Of(ControlState state) const
{
    // The state is the index, so this order must match the enumerators of ControlState, as it must
    // in StateSprites::Of.
    return *std::array{&Normal, &Highlighted, &Pressed, &Selected, &Disabled}[static_cast<std::size_t>(state)];
}

void StateSprites::Describe(MemberTable& table)
{
    table.Member("Highlighted", &StateSprites::Highlighted);
    table.Member("Pressed", &StateSprites::Pressed);
    table.Member("Selected", &StateSprites::Selected);
    table.Member("Disabled", &StateSprites::Disabled);
}

const Sprite& StateSprites::Of(ControlState state) const
{
    // Static, because a reference to it is returned.
    static const Sprite none;
    return *std::array{&none, &Highlighted, &Pressed, &Selected, &Disabled}[static_cast<std::size_t>(state)];
}

void Selectable::Describe(MemberTable& table)
{
    table.Member("Interactable", &Selectable::Interactable);
    table.Member("Target", &Selectable::Target);
    table.Member("Transition", &Selectable::Transition);
    table.Member("Colors", &Selectable::Colors);
    table.Member("Sprites", &Selectable::Sprites);
    table.Member("PressedScale", &Selectable::PressedScale);
}

bool Selectable::IsInteractable() const { return Interactable && CanvasGroup::AllowsInteraction(GetNode()); }

ControlState Selectable::State() const
{
    if (!IsInteractable())
        return ControlState::Disabled;
    // A finger that slides off ends the pressed look but keeps _pressed, so sliding back on before
    // it lifts shows Pressed again.
    if ((_pressed && _hovered) || StaysPressed())
        return ControlState::Pressed;
    if (_selected)
        return ControlState::Selected;
    return _hovered ? ControlState::Highlighted : ControlState::Normal;
}

void Selectable::OnPointerDown(PointerEvent& event)
{
    if (event.Button == PointerButton::Left)
        _pressed = true;
}

void Selectable::OnPointerUp(PointerEvent&) { _pressed = false; }
void Selectable::OnPointerEnter(PointerEvent&) { _hovered = true; }
void Selectable::OnPointerExit(PointerEvent&) { _hovered = false; }
void Selectable::OnSelected() { _selected = true; }
void Selectable::OnDeselected() { _selected = false; }

void Selectable::Created()
{
    if (!Target)
        Target = Get<Graphic>();
}

void Selectable::Enabled() { FollowState(true); }

void Selectable::Disabled()
{
    _pressed = _hovered = _selected = false;
    FollowState(true);
}

void Selectable::LateUpdate()
{
    FollowState(false);
    // The share is of the distance still left: with 0.1 seconds, a frame of 0.02 goes a fifth of
    // the way each time, and one of 0.1 or more arrives at once. A fade time of 0 jumps and avoids
    // the division.
    Fade(Colors.FadeSeconds > 0 ? std::min(1.f, Time::UnscaledDelta() / Colors.FadeSeconds) : 1);
}

void Selectable::FollowState(bool instantly)
{
    auto state = State();
    // The exchange stands first so that _shown is updated even when instantly alone would be
    // enough.
    if (std::exchange(_shown, state) != state || instantly)
        ShowState(state, instantly);
}

void Selectable::ShowState(ControlState state, bool instantly)
{
    if (Transition == StateTransition::Color)
        _tintGoal = Colors.Of(state);
    if (Transition == StateTransition::Scale)
        _scaleGoal = state == ControlState::Pressed ? PressedScale : 1;
    auto image = dynamic_cast<Image*>(Target.Get());
    if (Transition == StateTransition::Sprite && image) {
        auto& sprite = Sprites.Of(state);
        // Kept only at the first swap; going from one state sprite to the next must not take the
        // former for the image's own.
        if (!_ownSprite)
            _ownSprite = image->Sprite;
        image->Sprite = sprite.Path.empty() ? *_ownSprite : sprite;
        if (sprite.Path.empty())
            _ownSprite.reset();
    }
    if (instantly)
        Fade(1);
}

void Selectable::Fade(float share)
{
    if (Transition == StateTransition::Color && Target)
        Target->Tint = share < 1 ? Lerp(Target->Tint, _tintGoal, share) : _tintGoal;
    if (_scale == _scaleGoal)
        return;
    // At exactly 1 the node still has its own scale, so this is the moment to read it before it is
    // multiplied.
    if (_scale == 1)
        _ownScale = GetNode().LocalScale();
    // Lerp alone would only come near the goal, so the last 0.001 is skipped. That makes the exact
    // comparisons with _scaleGoal and 1 above work.
    _scale = share < 1 && std::abs(_scaleGoal - _scale) > 0.001f ? Lerp(_scale, _scaleGoal, share) : _scaleGoal;
    GetNode().SetLocalScale(_ownScale * _scale);
}

} // namespace Corvanne

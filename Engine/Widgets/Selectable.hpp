#pragma once

#include "Engine/Input/PointerEvent.hpp"
#include "Engine/Render/Graphic.hpp"
#include "Engine/Render/Sprite.hpp"
#include "Utilities/EnumTable.hpp"

namespace Corvanne {

enum class ControlState { Normal, Highlighted, Pressed, Selected, Disabled };

// How a control shows its state.
enum class StateTransition { None, Color, Sprite, Scale };
constexpr auto EnumTable(StateTransition) { return Utilities::OwnNames<StateTransition>(); }

// Colours by which a picture is multiplied.
struct StateColors {
    Color Normal, Highlighted{0.96f, 0.96f, 0.96f}, Pressed{0.78f, 0.78f, 0.78f}, Selected,
        Disabled{0.78f, 0.78f, 0.78f, 0.5f};
    float FadeSeconds = 0.1f;

    const Color& Of(ControlState state) const;
    static void Describe(MemberTable& table);
};

// Pictures shown instead of the normal one; an empty one leaves it.
struct StateSprites {
    Sprite Highlighted, Pressed, Selected, Disabled;

    const Sprite& Of(ControlState state) const; // empty for the normal state
    static void Describe(MemberTable& table);
};

// The base of all controls: it knows whether it is touched, selected or out of use, and shows it.
class Selectable : public Component,
                   public IPointerDown,
                   public IPointerUp,
                   public IPointerEnter,
                   public IPointerExit,
                   public ISelected {
public:
    bool Interactable = true;
    Handle<Graphic> Target; // the picture that shows the state; the node's own if it is left out
    StateTransition Transition = StateTransition::Color;
    StateColors Colors;
    StateSprites Sprites;
    float PressedScale = 0.94f;

    // Its own flag and those of all canvas groups above it.
    bool IsInteractable() const;
    ControlState State() const;

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerEnter(PointerEvent& event) override;
    void OnPointerExit(PointerEvent& event) override;
    void OnSelected() override;
    void OnDeselected() override;

    // A class that overrides these calls them too.
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void LateUpdate() override;
    static void Describe(MemberTable& table);

protected:
    // Called when the state has changed; instantly means without fading.
    virtual void ShowState(ControlState state, bool instantly);
    // Whether it looks pressed without a finger.
    virtual bool StaysPressed() const { return false; }

private:
    void FollowState(bool instantly);
    void Fade(float share);

    ControlState _shown = ControlState::Normal;
    bool _pressed = false, _hovered = false, _selected = false;
    Color _tintGoal;
    float _scale = 1, _scaleGoal = 1; // in shares of the node's own scale, which is kept while they differ from 1
    Vector2 _ownScale{1, 1};
    std::optional<Sprite> _ownSprite; // while another one is shown
};

} // namespace Corvanne

/*
 * Declares a button that only shows what it is told: a state and a count go in through the
 * setters, and a private redraw turns them into sprites, text and glow. The state queries read the
 * same stored state, so they agree with the latest SetState.
 */
#pragma once

#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Render/ParticleSystem.hpp"
#include "Engine/Widgets/Button.hpp"

namespace Corvanne::Pimbrel {

// Only Active and Selected accept presses. NotInteractable refuses them but keeps the default
// picture, while Lock and Disabled have pictures of their own.
enum class BoosterButtonState { Active, Lock, Disabled, NotInteractable, Selected };

// The look alone of a booster's button, for whoever knows its state and how many there are.
class BoosterButtonUI final : public Component {
public:
    void SetState(BoosterButtonState state);
    void SetCount(int count);

    bool IsInteractable() const
    {
        return _state == BoosterButtonState::Active || _state == BoosterButtonState::Selected;
    }
    bool IsLocked() const { return _state == BoosterButtonState::Lock; }
    bool IsDisabled() const { return _state == BoosterButtonState::Disabled; }
    bool IsNotInteractable() const { return _state == BoosterButtonState::NotInteractable; }

    static void Describe(MemberTable& table);

private:
    void Redraw();

    Handle<Button> _button;
    Handle<Image> _image, _badge, _glowImage;
    Handle<Label> _countText;
    Handle<ParticleSystem> _glowParticles;
    Sprite _imageDefault, _imageLock, _imageDisabled;
    Sprite _badgePlus, _badgePlusDisabled, _badgeCounter, _badgeCounterDisabled; // plus: there is none left
    BoosterButtonState _state = BoosterButtonState::Active;
    int _count = 0;
};

} // namespace Corvanne::Pimbrel

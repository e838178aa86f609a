/*
 * Draws a booster's button from two stored values, a state and a count. Each setter stores its
 * value and then redraws the whole look, so the two can be set in either order. Presses and the
 * wallet are not handled here; the caller supplies both values.
 */
#include "Game/Session/Boosters/BoosterButtonUI.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(BoosterButtonUI);

void BoosterButtonUI::Describe(MemberTable& table)
{
    using B = BoosterButtonUI;
    // Redraw follows these handles without a null check, hence Required; the sprites below are
    // plain values.
    table.Member("Button", &B::_button).Required();
    table.Member("Image", &B::_image).Required();
    table.Member("Badge", &B::_badge).Required();
    table.Member("CountText", &B::_countText).Required();
    table.Member("GlowImage", &B::_glowImage).Required();
    table.Member("GlowParticles", &B::_glowParticles).Required();
    table.Member("ImageDefault", &B::_imageDefault);
    table.Member("ImageLock", &B::_imageLock);
    table.Member("ImageDisabled", &B::_imageDisabled);
    table.Member("BadgePlus", &B::_badgePlus);
    table.Member("BadgePlusDisabled", &B::_badgePlusDisabled);
    table.Member("BadgeCounter", &B::_badgeCounter);
    table.Member("BadgeCounterDisabled", &B::_badgeCounterDisabled);
}

void BoosterButtonUI::SetState(BoosterButtonState state)
{
    _state = state;
    Redraw();
}

void BoosterButtonUI::SetCount(int count)
{
    _count = count;
    Redraw();
}

void BoosterButtonUI::Redraw()
{
    bool isSelected = _state == BoosterButtonState::Selected;
    _button->Interactable = IsInteractable();
    _image->Sprite = IsLocked() ? _imageLock : IsDisabled() ? _imageDisabled : _imageDefault;
    // The badge depends on both values: 0 boosters give the plus, 3 give the counter, each with
    // its own sprite for Disabled.
    if (_count < 1)
        _badge->Sprite = IsDisabled() ? _badgePlusDisabled : _badgePlus;
    else
        _badge->Sprite = IsDisabled() ? _badgeCounterDisabled : _badgeCounter;
    _badge->GetNode().SetActive(!IsLocked());
    _countText->Text = std::to_string(_count);
    _countText->GetNode().SetActive(!IsLocked() && _count > 0);
    _countText->Color.a = IsLocked() || IsDisabled() ? 0.5f : 1;
    _glowImage->GetNode().SetActive(isSelected);
    _glowParticles->GetNode().SetActive(isSelected);
    // A count change redraws a Selected button too, so particles that already play are left alone
    // rather than started again.
    if (!isSelected)
        _glowParticles->Stop();
    else if (!_glowParticles->IsPlaying())
        _glowParticles->Play();
}

} // namespace Corvanne::Pimbrel

/*
 * Lays out a food tile over one or two cells and plays its effects. Lifting, glow and the shift
 * mark all hang on _isSelected, which SetSelected changes together with the lifted and landed
 * clips. Methods that treat a fresh lift differently read the flag before they set it. Delayed
 * endings look at the present state again after their wait, since the tile may have been picked up
 * or animated anew in the meantime.
 */
#include "Game/Board/Cells/TileCellObject.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Engine/Input/BoxCollider.hpp"
#include "Engine/Motion/Animator.hpp"
#include "Engine/Render/ParticleSystem.hpp"
#include "Engine/Render/SpriteRenderer.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/PimbrelSound.hpp"
#include "Game/Configs/IconsConfig.hpp"
#include "Game/Configs/MergesConfig.hpp"
#include "Rules/Cells/CellUtilities.hpp"
#include "Utilities/Random.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(TileCellObject);

void TileCellObject::Initialize(const MergesCell& info, SkinType skin)
{
    CellObject::Initialize(info, skin);
    // Has to follow the base Initialize, which switches the root on for every first cell, hidden
    // or not.
    if (info.IsHidden())
        SetActiveState(false);
}

void TileCellObject::Dispose()
{
    // Cleared directly and not through SetSelected, so a tile on its way out plays no landing. The
    // next user of this view starts unselected.
    _isSelected = false;
    _selected->GetNode().SetActive(false);
    _shiftingAnimator->GetNode().SetActive(false);
    CellObject::Dispose();
}

void TileCellObject::SetupSkin(SkinType skin)
{
    // The first cell of a two-cell tile is the left or the upper one.
    auto [columns, rows] = Gameplay::SkinUtilities::GetSkinSize(skin, _info.CellDirection);
    Vector2 pitch{_boardSettings->OffsetX(), _boardSettings->OffsetY()};
    // The middle is measured from the first cell. Two columns and one row give (0.5, 0), half a
    // pitch to the right; one column and two rows give (0, -0.5), half a pitch down; a single cell
    // gives zero.
    Vector2 middle = Vector2{(columns - 1) / 2.f, (1 - rows) / 2.f} * pitch;
    _collider->Offset = middle;
    // Covers both cells of a two-cell tile, whose second view keeps its own collider off.
    _collider->Size = Vector2{static_cast<float>(columns), static_cast<float>(rows)} * pitch;
    _body->SetLocalPosition(middle);
    _body->SetLocalRotation(columns > 1 ? 90.f : 0.f);

    auto settings = _iconsConfig->GetSkinSettings(skin);
    // Collider and body are placed before this check, so a tile without settings still lies right
    // and takes the finger over its full size.
    if (!settings)
        return; // that was reported; the tile can be played with the picture of the template
    _icon->Sprite = settings->Icon;
    _selected->Sprite = settings->Glow;
    _selected->GetNode().SetLocalPosition(settings->GlowLocalPosition);
    // A tile that lies across has its shadow along its whole length.
    auto& shadow = _shadow->GetNode();
    _shadow->Sprite = columns > 1 ? IconsConfig::WideShadow : settings->Shadow;
    _shadow->Size = columns > 1 ? IconsConfig::WideShadowSize : Vector2{};
    shadow.SetLocalPosition(middle + settings->ShadowLocalPosition * shadow.LocalScale());
}

void TileCellObject::ShowIdleEffect()
{
    if (!_isSelected)
        PlayState(*_animator, "idle");
}

// ---- In the hand

void TileCellObject::SetSelected(bool selected)
{
    // The exchange yields the old value, so a clip starts on a real change; selecting a lifted
    // tile again doesn't restart "lifted".
    if (std::exchange(_isSelected, selected) != selected)
        PlayState(*_animator, selected ? "lifted" : "landed");
}

void TileCellObject::SetGlow(bool glows)
{
    _selected->GetNode().SetActive(glows);
    glows ? _trailEffect->Play() : _trailEffect->Stop();
}

void TileCellObject::ShowSelectingEffect()
{
    ShowSelectedEffect();
    _burstEffect->Play();
}

void TileCellObject::ShowSelectedEffect()
{
    BoardItem::ShowSelectedEffect();
    SetSelected(true);
    SetGlow(true);
}

void TileCellObject::ReleaseSelectedEffect()
{
    BoardItem::ReleaseSelectedEffect();
    // Releasing a tile that wasn't lifted ends here, without a landing or a swish.
    if (!_isSelected)
        return;
    SetSelected(false);
    SetGlow(false);
    static constexpr std::array swishes{PimbrelSound::RollSwish1, PimbrelSound::RollSwish2, PimbrelSound::RollSwish3};
    static constexpr std::array others{PimbrelSound::RollSwish1, PimbrelSound::RollSwish2, PimbrelSound::RollSwish3,
                                       PimbrelSound::PutBack};
    static auto random = Utilities::Random::Fresh();
    _boardSettings->InvokeSound(swishes[random.Next(swishes.size())], 0.1f, others);
}

void TileCellObject::ShowDragEffect()
{
    CellObject::ShowDragEffect();
    // Asked before SetSelected sets the flag, so a tile that is already lifted gives no second
    // burst when the drag begins. The drag itself adds no glow.
    if (!_isSelected)
        _burstEffect->Play();
    SetSelected(true);
}

// ---- The mark of the shift booster

void TileCellObject::ShowShiftingEffect()
{
    // Must be read before ShowSelectedEffect, which sets the flag. A tile that was already lifted
    // gets its mark at once in "idle"; a fresh one gets "show" and a burst.
    bool wasSelected = _isSelected;
    ShowSelectedEffect();
    ApplyShiftBooster(wasSelected);
}

void TileCellObject::ShowShiftedEffect()
{
    // Also asked before the flag is set: a tile that is already selected isn't given the mark
    // anew, which would restart its clip.
    if (!_isSelected)
        ApplyShiftBooster(true);
    ShowSelectedEffect();
}

void TileCellObject::ReleaseShiftedEffect()
{
    if (!_isSelected)
        return;
    // Clears _isSelected first, since HideShiftBooster takes a set flag after its wait as a new
    // selection and leaves the mark on.
    ReleaseSelectedEffect();
    Detach(HideShiftBooster());
}

void TileCellObject::ApplyShiftBooster(bool isForce)
{
    _shiftingAnimator->GetNode().SetActive(true);
    _shiftingAnimator->Play(isForce ? "idle" : "show");
    if (!isForce)
        _burstEffect->Play();
}

Task<> TileCellObject::HideShiftBooster()
{
    _shiftingAnimator->Play("hide");
    // The mark stays on if the wait was cut short or the tile was selected again while "hide"
    // played.
    if (co_await TryDelay(_shiftingAnimator->ClipLength("hide"), Token()) && !_isSelected)
        _shiftingAnimator->GetNode().SetActive(false);
}

// ---- Under obstacles

Task<> TileCellObject::ShakeUnderIce()
{
    PlayState(*_animator, "ice_shaking");
    // Fades to rest only if the shaking still plays; a clip started during the wait, such as
    // "ice_undo", is left alone.
    if (co_await TryDelay(_mergesConfig->IceShakingDuration, Token()) && _animator->IsIn("ice_shaking"))
        _animator->CrossFade("complete", 0.1f);
}

void TileCellObject::ShowIceUndo() { PlayState(*_animator, "ice_undo"); }

void TileCellObject::AnimateActiveState()
{
    // The root comes on before the clip, so that the tile is on view while it pops up.
    SetActiveState(true);
    PlayAtOnce(*_animator, "uncovered");
}

void TileCellObject::Describe(MemberTable& table)
{
    CellObject::Describe(table);
    table.Member("Body", &TileCellObject::_body).Required();
    table.Member("Icon", &TileCellObject::_icon).Required();
    table.Member("Selected", &TileCellObject::_selected).Required();
    table.Member("Shadow", &TileCellObject::_shadow).Required();
    table.Member("TrailEffect", &TileCellObject::_trailEffect).Required();
    table.Member("BurstEffect", &TileCellObject::_burstEffect).Required();
    table.Member("Animator", &TileCellObject::_animator).Required();
    table.Member("ShiftingAnimator", &TileCellObject::_shiftingAnimator).Required();
}

} // namespace Corvanne::Pimbrel

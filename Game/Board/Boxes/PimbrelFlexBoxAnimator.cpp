/*
 * Animates a box that gets taller as places are added, together with the button below it.
 * AnimateGrowUp derives the target size and place from the basic measurements and runs them in one
 * sequence; the first growth also switches over the parts that make the button look joined to the
 * box. Closing, entering and leaving go through the animator, while a wrong move goes through the
 * shaker. A new growth first finishes the one before it.
 */
#include "Game/Board/Boxes/PimbrelFlexBoxAnimator.hpp"

#include "Core/Base/Audio/AudioInvoker.hpp"
#include "Engine/Motion/Animator.hpp"
#include "Engine/Render/SpriteRenderer.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelFlexBoxAnimator);

namespace {

// Shared by the box, the button's move and the button's height, so that they arrive together.
constexpr float GrowthSeconds = 0.5f;

} // namespace

void PimbrelFlexBoxAnimator::Describe(MemberTable& table)
{
    using Self = PimbrelFlexBoxAnimator;
    table.Member("BoxSpriteRenderer", &Self::_boxSpriteRenderer).Required();
    table.Member("MorePlacesBooster", &Self::_morePlacesBooster).Required();
    table.Member("GhostBox", &Self::_ghostBox).Required();
    table.Member("BoxSides", &Self::_boxSides).Required();
    table.Member("BoosterWorldBox", &Self::_boosterWorldBox).Required();
    table.Member("BoosterCanvasBox", &Self::_boosterCanvasBox).Required();
    table.Member("PlateFrame", &Self::_plateFrame).Required();
    table.Member("Animator", &Self::_animator).Required();
    table.Member("BasicBoxSize", &Self::_basicBoxSize);
    table.Member("BasicMorePlacesSize", &Self::_basicMorePlacesSize);
    table.Member("BasicMorePlacesPosition", &Self::_basicMorePlacesPosition);
    table.Member("SizeDifference", &Self::_sizeDifference);
    table.Member("MoreButtonPadding", &Self::_moreButtonPadding);
    table.Member("WrongAnimCurve", &Self::_wrongAnimCurve);
    table.Member("HapticNegative", &Self::_hapticNegative);
    table.Member("HapticPositive", &Self::_hapticPositive);
    table.Member("OnCloseAudioInvoker", &Self::_onCloseAudioInvoker).Required();
    table.Method("AnimateClose", &Self::AnimateClose);
    table.Method("AnimateIn", &Self::AnimateIn);
    table.Method("AnimateOut", &Self::AnimateOut);
    table.Method("OnEndCloseAnimationEvent", &Self::OnEndCloseAnimationEvent);
}

// Must run before the first shake, since the shaker works with its own copy of the curve.
void PimbrelFlexBoxAnimator::Construct() { _boxShaker.ChangeEase(_wrongAnimCurve); }

void PimbrelFlexBoxAnimator::AnimateClose()
{
    _animator->SetInteger("State", 5);
    _animator->SetBool("Close", true);
}

void PimbrelFlexBoxAnimator::AnimateIn() { _animator->SetTrigger("In"); }
void PimbrelFlexBoxAnimator::AnimateOut() { _animator->SetTrigger("Out"); }

void PimbrelFlexBoxAnimator::AnimateWrong(int count)
{
    if (count == 0)
        return;
    float height = _boxSpriteRenderer->LocalBounds().height;
    // The pivot depends on the number of places. With a height of 4 and a padding of 1 it lies at
    // -4 for one place and at -2.5 for more.
    _boxShaker.Shake(GetNode(), count == 1 ? -height : -0.5f * (height + _moreButtonPadding), 0, 1, 1);
    _service->PerformHaptic(_hapticNegative);
}

Task<> PimbrelFlexBoxAnimator::AnimateGrowUp(int count, bool fromInit)
{
    // Finishing the old sequence leaves its end values in place, and the new tweens start from
    // those.
    _growUpsSequence.Kill(true);
    if (count == 4) {
        _ghostBox->SetActive(false);
        // In play the box already has its full height when the fourth place comes. At the start it
        // may still have its basic height, so the growth has to run.
        if (!fromInit)
            co_return;
    }
    // Measured from the basic size, not from the present one, so repeating a count doesn't add
    // height. With a difference of 1.5, two places give 3, and three or four give 4.5.
    float growth = _sizeDifference * static_cast<float>(std::min(count, 3));
    auto& box = *_boxSpriteRenderer;
    auto& button = *_morePlacesBooster;
    // The button goes down by the whole growth: from a basic height of -2, with growth 3 and
    // padding 0.5, it ends at -5.5. Its x and z are kept.
    Vector3 place{button.LocalPosition().x, _basicMorePlacesPosition.y - growth - _moreButtonPadding,
                  button.LocalPosition().z};

    _growUpsSequence = Tweens::Sequence();
    _growUpsSequence.Owner(*this);
    _growUpsSequence.Append(
        Tweens::Member(box, &SpriteRenderer::Size, {box.Size.x, _basicBoxSize.y + growth}, GrowthSeconds));
    _growUpsSequence.Join(Tweens::MoveLocalTo(button, place, GrowthSeconds));
    // Runs once per component, as the flag is never reset. It comes before the wait so that its
    // tweens join this same sequence. With four places from the start the ghost must stay hidden,
    // though ShowGrownParts would otherwise show it again.
    if (!std::exchange(_wasGrowUpToSecondState, true))
        ShowGrownParts(_growUpsSequence, !(fromInit && count == 4));
    // Destroying the component cancels the wait by throwing, so code after an awaited growth
    // doesn't run on a box that is gone.
    co_await _growUpsSequence.Wait(DestroyToken(), OnCancel::KillAndThrow);
}

// At the first growth the button becomes a part of the box.
void PimbrelFlexBoxAnimator::ShowGrownParts(Sequence& growth, bool keepsGhost)
{
    _ghostBox->SetActive(keepsGhost);
    _boosterWorldBox->SetActive(true);
    _boosterCanvasBox->SetActive(true);
    _plateFrame->SetActive(false);
    // The sides appear a tenth of a second into the growth. The handle is copied and tested
    // because the node may be gone by then.
    growth.Insert(0.1f, Tweens::After(0, [sides = _boxSides] {
                      if (sides)
                          sides->SetActive(true);
                  }));
    auto& rect = _morePlacesBooster->Rect();
    // Goes from the present height to the basic one less the padding and a small gap: 3 with a
    // padding of 0.5 ends at 2.45.
    growth.Insert(0, Tweens::Value(rect.Size.y, _basicMorePlacesSize.y - _moreButtonPadding - 0.05f, GrowthSeconds,
                                   [&rect](float height) { rect.Size.y = height; }));
}

void PimbrelFlexBoxAnimator::OnEndCloseAnimationEvent()
{
    _onCloseAudioInvoker->InvokeAudio();
    _service->PerformHaptic(_hapticPositive);
}

} // namespace Corvanne::Pimbrel

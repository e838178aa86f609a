/*
 * Turns an AnimationConfig into parameters of an engine animator and reads back whether it has
 * arrived. Showing and hiding share Play, which differs only in the config and in which trigger is
 * fired and which is reset. Arrival is judged by the name of the animator's current state, so
 * nothing is remembered here between calls.
 */
#include "Core/Panels/PanelAnimator.hpp"

namespace Corvanne::Core {

namespace {

// A controller used by a panel has to declare its parameters under exactly these names.
const AnimatorParameter PlayHideId = "play_hide", PlayShowId = "play_show", UseScaleId = "use_scale",
                        VerticalAlignId = "vertical_align", HorizontalAlignId = "horizontal_align",
                        UseInstanceId = "use_instance";

} // namespace

void AnimationConfig::Describe(MemberTable& table)
{
    table.Member("Delay", &AnimationConfig::Delay);
    table.Member("Speed", &AnimationConfig::Speed);
    table.Member("UseScale", &AnimationConfig::UseScale);
    table.Member("UseInstance", &AnimationConfig::UseInstance);
    table.Member("HorizontalAlign", &AnimationConfig::HorizontalAlign);
    table.Member("VerticalAlign", &AnimationConfig::VerticalAlign);
    table.Member("OverrideAnimatorController", &AnimationConfig::OverrideAnimatorController);
}

void PanelAnimator::Describe(MemberTable& table)
{
    table.Member("Animator", &PanelAnimator::Animator).Required();
    table.Member("ShowConfig", &PanelAnimator::ShowConfig);
    table.Member("HideConfig", &PanelAnimator::HideConfig);
}

void PanelAnimator::PlayShow(bool instant) const { Play(ShowConfig, PlayShowId, PlayHideId, instant); }
void PanelAnimator::PlayHide(bool instant) const { Play(HideConfig, PlayHideId, PlayShowId, instant); }
bool PanelAnimator::IsShowed() const { return IsIn("ui_panel_anim_show"); }
bool PanelAnimator::IsHidden() const { return IsIn("ui_panel_anim_hide"); }

void PanelAnimator::Play(const AnimationConfig& config, AnimatorParameter trigger, AnimatorParameter other,
                         bool instant) const
{
    if (!Animator || !Animator->IsActiveAndEnabled())
        return;
    // Swapped before anything else is set, so that the parameters and the trigger go to the
    // controller that will play.
    if (config.OverrideAnimatorController)
        Animator->Controller = config.OverrideAnimatorController;
    Animator->Speed = config.Speed;
    Animator->SetBool(UseInstanceId, instant || config.UseInstance);
    // The controller gets plain numbers, so the order of the enums matters: Center is 0, Left 1,
    // Right 2, and vertically Center 0, Top 1, Bottom 2.
    Animator->SetInteger(HorizontalAlignId, static_cast<int>(config.HorizontalAlign));
    Animator->SetInteger(VerticalAlignId, static_cast<int>(config.VerticalAlign));
    Animator->SetBool(UseScaleId, config.UseScale);
    // A trigger of the opposite way that wasn't taken yet could otherwise still fire and turn the
    // panel round.
    Animator->ResetTrigger(other);
    Animator->SetTrigger(trigger);
    Animator->Evaluate(0); // takes the trigger in this frame
}

bool PanelAnimator::IsIn(const char* state) const
{
    return !Animator || !Animator->IsActiveAndEnabled() || Animator->CurrentState() == state;
}

} // namespace Corvanne::Core

/*
 * Turns a request to show or hide a panel into parameters and a trigger for its animator, and
 * reads the animator's state to tell whether the panel has arrived. Both directions share Play,
 * each with its own configuration.
 */
#include "Core/UI/Panels/PanelAnimator.hpp"

namespace Corvanne::Core {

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

void PanelAnimator::PlayShow(bool instant) const { Play(ShowConfig, "play_show", "play_hide", instant); }
void PanelAnimator::PlayHide(bool instant) const { Play(HideConfig, "play_hide", "play_show", instant); }
// Both questions get a no while the animator is in some other state.
bool PanelAnimator::IsShowed() const { return IsIn("ui_panel_anim_show"); }
bool PanelAnimator::IsHidden() const { return IsIn("ui_panel_anim_hide"); }

void PanelAnimator::Play(const AnimationConfig& config, const char* trigger, const char* other, bool instant) const
{
    // Nothing is played without an active animator, and IsIn answers yes in that case.
    if (!Animator || !Animator->IsActiveAndEnabled())
        return;
    // The controller is changed first, so that the values below reach the one that will play. An
    // empty name keeps the present one.
    if (!config.OverrideAnimatorController.empty())
        Animator->SetController(config.OverrideAnimatorController);
    Animator->Speed = config.Speed;
    Animator->SetBool("use_instance", instant || config.UseInstance);
    Animator->SetInteger("horizontal_align", static_cast<int>(config.HorizontalAlign));
    Animator->SetInteger("vertical_align", static_cast<int>(config.VerticalAlign));
    Animator->SetBool("use_scale", config.UseScale);
    // A hide that was asked for but not yet taken must not follow this show, and the other way
    // round.
    Animator->ResetTrigger(other);
    Animator->SetTrigger(trigger);
    Animator->Evaluate(0); // takes the trigger in this frame
}

bool PanelAnimator::IsIn(const char* state) const
{
    // Without a working animator the panel counts as both shown and hidden, so nobody waits for an
    // animation that can't run.
    return !Animator || !Animator->IsActiveAndEnabled() || Animator->CurrentState() == state;
}

} // namespace Corvanne::Core

#pragma once

#include "Engine/Motion/Animator.hpp"
#include "Engine/Scene/Templates.hpp"

namespace Corvanne::Core {

enum class MoveHorizontalAlign { Center, Left, Right };
enum class MoveVerticalAlign { Center, Top, Bottom };
constexpr auto EnumTable(MoveHorizontalAlign) { return Utilities::OwnNames<MoveHorizontalAlign>(); }
constexpr auto EnumTable(MoveVerticalAlign) { return Utilities::OwnNames<MoveVerticalAlign>(); }

// How one animator plays one of its two ways. Delay counts from the start of the panel's animations.
struct AnimationConfig {
    float Delay = 0;
    float Speed = 1;
    bool UseScale = false;
    bool UseInstance = false; // jump to the end; a hide that jumps is not waited for
    MoveHorizontalAlign HorizontalAlign = MoveHorizontalAlign::Center;
    MoveVerticalAlign VerticalAlign = MoveVerticalAlign::Center;
    AssetHandle<AnimatorController> OverrideAnimatorController; // none = the animator's own

    static void Describe(MemberTable& table);
};

// An animator of a panel with its ways to show and to hide. Its controller has the triggers "play_show" and "play_hide"
// and reaches the states "ui_panel_anim_show" and "ui_panel_anim_hide".
struct PanelAnimator {
    Handle<Animator> Animator;
    AnimationConfig ShowConfig, HideConfig;

    void PlayShow(bool instant = false) const;
    void PlayHide(bool instant = false) const;
    // An animator that cannot play counts as arrived, so that it never holds up its panel.
    bool IsShowed() const;
    bool IsHidden() const;

    static void Describe(MemberTable& table);

private:
    void Play(const AnimationConfig& config, AnimatorParameter trigger, AnimatorParameter other, bool instant) const;
    bool IsIn(const char* state) const;
};

} // namespace Corvanne::Core

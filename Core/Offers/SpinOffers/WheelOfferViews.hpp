// The parts of a wheel of fortune's screen.
#pragma once

#include "CampaignSdk/Creatives/CreativeControls.hpp"
#include "Core/Offers/Bundle/BundleViews.hpp"
#include "Core/Offers/Bundle/TimerPanel.hpp"
#include "Engine/Motion/Curve.hpp"

namespace Corvanne::Core {

enum class WheelOfferType { Wooden, Golden };
constexpr auto EnumTable(WheelOfferType)
{
    return std::to_array<Utilities::EnumEntry<WheelOfferType>>(
        {{WheelOfferType::Wooden, "Wooden", "wooden"}, {WheelOfferType::Golden, "Golden", "golden"}});
}

// The wheel itself. Its first sector stands at the top, the others follow clockwise.
class WheelOfferSpin final : public Component {
public:
    Handle<Node> WheelRoot; // turns
    // Moves the wheel by "play_idle_animation", "play_spin_animation" and "play_reward_animation", and the pointer by
    // "play_collision_animation" at each sector that passes.
    Handle<Animator> Animator, RatchetAnimator;
    std::vector<Handle<RewardViewComponent>> WheelOfferRewards;
    float DelayAngleRatchetAnimation = -2; // degrees from the sector's edge
    float SpinTime = 2;
    float AnimationSpeed = 1; // full turns before the last one
    Curve AnimationCurve;

    static void Describe(MemberTable& table);
};

// One design of the wheel, with its own buttons.
class WheelOfferPanel final : public Component {
public:
    Handle<Button> CloseButton;
    Handle<WheelOfferSpin> WheelOfferSpin;
    Handle<TimerPanel> TimerPanel; // one of these two counts down
    Handle<Label> TimerText;
    Handle<ButtonViewComponent> WheelButton;
    Handle<ExtraPanelsViewComponent> WheelButtonExtraPanelsView;
    Handle<Animator> Animator;      // changes designs: "play_show_panel_animation", "play_hide_panel_animation"
    std::string CustomEventOnClose; // the source of the event that tells of the design's end
    float DelayBeforeAnimation = 0; // seconds before a wheel that was paid for turns

    static void Describe(MemberTable& table);
};

class WheelOfferCreativeControls final : public Orbisk::CreativeControls {
public:
    struct WheelOfferPanelElement {
        WheelOfferType Type = WheelOfferType::Wooden;
        Handle<WheelOfferPanel> WheelOfferPanel;
        static void Describe(MemberTable& table);
    };
    std::vector<WheelOfferPanelElement> WheelOfferPanels;

    static void Describe(MemberTable& table);
};

} // namespace Corvanne::Core

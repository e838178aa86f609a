#pragma once

#include "CampaignSdk/Creatives/CreativeControls.hpp"
#include "CampaignSdk/Types/ProductDef.hpp"
#include "Core/Base/Profile/BundleDataModel.hpp"
#include "Core/Offers/Bundle/BundleViews.hpp"
#include "Engine/Motion/Curve.hpp"

#include <map>

namespace Corvanne::Core {

class CommonProfile;
class PurchasesService;
struct ILocalizer;
struct PriceInfo;

// What a place shows. An animator has a trigger for each and comes to "finish_animation" after every one of them.
enum class EndlessPromoAnimation {
    Unlock,    // it is the one that can be had
    Purchased, // its product was had
    PressLock, // a tap on it was in vain
    Lock,      // its product can't be had yet
    Hide,
    Show,
    Pulse // draws attention to its button
};
constexpr auto EnumTable(EndlessPromoAnimation)
{
    using enum EndlessPromoAnimation;
    return std::to_array<Utilities::EnumEntry<EndlessPromoAnimation>>(
        {{Unlock, "play_unlock_product_animation"},
         {Purchased, "play_set_purchased_product_animation"},
         {PressLock, "play_press_lock_button_animation"},
         {Lock, "play_lock_state_panel"},
         {Hide, "play_hide_panel"},
         {Show, "play_show_panel"},
         {Pulse, "play_pulse_button"}});
}

// A place for one product of an endless promo: what it gives, and the button that says what it takes. A container of
// elements beside it may hold more: how often the product can still be had, its old price, the points that it brings.
class EndlessPromoProductPanel : public Component {
public:
    Handle<Node> RewardRoot; // what the product gives comes under it
    Handle<Animator> AnimatorViewComponent;
    Handle<ButtonViewComponent> ButtonViewComponent;
    Handle<ExtraPanelsViewComponent> ExtraPanelsViewComponent;

    const Orbisk::ProductPtr& Product() const { return _product; }
    // One of the things that it gives.
    struct Booster {
        Handle<Node> View;
        std::string Template;
        int Amount = 0;
    };
    const std::vector<Booster>& Boosters() const { return _boosters; }

    // Takes the place of the product before. The record is that of the offer and has to outlive what is shown.
    void SetupPlace(const Orbisk::ProductPtr& product, BundleDataModel& record);
    // With templates of rewards by what they show. What has none isn't shown.
    void FillRewards(const std::map<std::string, std::string>& templates);
    void ShowTaken();
    // Ends when the animation does. With setEnd it is shown as if it had been played already.
    Task<> Play(EndlessPromoAnimation animation, bool setEnd = false);

    static void Describe(MemberTable& table);

private:
    void ShowElements(BundleDataModel& record);
    void SetupButton();
    void UpdatePrice(const PriceInfo& price);
    Label* ShowButtonText(std::string_view slot); // null if it has none

    Orbisk::ProductPtr _product;
    std::vector<Booster> _boosters;
    Disposables _untilNextProduct;
    Need<CommonProfile> _commonProfile{this};
    Need<PurchasesService> _purchasesService{this};
    Need<ILocalizer> _localizer{this};
};

// One that moves up when the places before it are empty.
class EndlessPromoMoveProductPanel final : public EndlessPromoProductPanel {
public:
    bool HasAnimationSound = false;
    Curve AnimationCurve;            // the part of the way that is done, over the seconds
    float DelayToStartAnimation = 0; // seconds until the next place follows, after this one has arrived

    static void Describe(MemberTable& table);
};

class EndlessPromoCreativeControls final : public Orbisk::CreativeControls {
public:
    std::vector<Handle<EndlessPromoProductPanel>> EndlessPromoProductPanels; // in the order in which they are seen
    std::map<std::string, std::string> RewardTemplates;                      // by what they show

    static void Describe(MemberTable& table);
};

} // namespace Corvanne::Core

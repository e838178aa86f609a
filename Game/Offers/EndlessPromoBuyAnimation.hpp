/*
 * Declares the component that animates purchases on an endless promo's panel, and the sound that
 * goes with it. The sound is an enum with two functions beside it that give its names and its
 * audio category, from which a SoundId can be made.
 */
#pragma once

#include "Core/Base/Audio/SoundId.hpp"
#include "Core/Offers/EndlessPromo/EndlessPromoProductPanel.hpp"

namespace Corvanne::Core {
class AudioService;
class PurchaseHandler;
struct PurchaseInfo;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

enum class PimbrelEndlessPromoSounds { RewardClaimed };
// The parameter has no name because only its type matters: it lets a call find the overload in the
// enum's own namespace.
constexpr auto EnumTable(PimbrelEndlessPromoSounds) { return Utilities::OwnNames<PimbrelEndlessPromoSounds>(); }
constexpr Core::AudioCategory AudioCategoryOf(PimbrelEndlessPromoSounds) { return {Core::AudioType::Sound, false}; }

// On an endless promo's panel: whatever was bought rises from its place.
class EndlessPromoBuyAnimation final : public Component {
public:
    void Construct() override;
    static void Describe(MemberTable& table);

private:
    using Place = Core::EndlessPromoProductPanel;

    void AnimatePurchase(const Core::PurchaseInfo& purchase);
    void AnimateItemBought(const Place::Booster& item, const Node& place);
    float GetTargetScale(Node& item) const;

    // Compared with the size of the item's rect. It limits the scale of a copy and can be set from
    // the scene.
    Vector2 _itemMaxSize{200, 250};
    // Empty until the first purchase that is animated.
    Handle<Node> _animationsRoot;
    Need<Core::AudioService> _audio{this};
    Need<Core::PurchaseHandler> _purchaseHandler{this};
};

} // namespace Corvanne::Pimbrel

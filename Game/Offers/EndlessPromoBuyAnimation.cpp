/*
 * Shows what was bought rising out of its place on an endless promo's panel. Each applied purchase
 * is matched to the place that sells it, and every booster there gets a copy that grows, rises,
 * fades and then destroys itself. The copies share one root node, made at the first animated
 * purchase and used again later.
 */
#include "Game/Offers/EndlessPromoBuyAnimation.hpp"

#include "Core/Base/Audio/AudioService.hpp"
#include "Core/Money/Purchases/PurchaseHandler.hpp"
#include "Core/Offers/Bundle/ProductViews.hpp"
#include "Core/Offers/EndlessPromo/EndlessPromoBundleBase.hpp"
#include "Engine/Motion/Tween.hpp"
#include "Engine/Render/CanvasGroup.hpp"
#include "Engine/Scene/Templates.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(EndlessPromoBuyAnimation);

void EndlessPromoBuyAnimation::Describe(MemberTable& table)
{
    table.Member("ItemMaxSize", &EndlessPromoBuyAnimation::_itemMaxSize);
}

void EndlessPromoBuyAnimation::Construct()
{
    // The subscription is tied to the component's life, so the captured this isn't called after
    // its destruction.
    UntilDestroyed() += _purchaseHandler->AppliedPurchase().Subscribe(
        [this](const Core::PurchaseInfo& purchase) { AnimatePurchase(purchase); });
}

void EndlessPromoBuyAnimation::AnimatePurchase(const Core::PurchaseInfo& purchase)
{
    // No place is found for products sold elsewhere, and purchases from the promo's own
    // transaction source are left out too, so neither makes a sound or a copy.
    auto bought = Require<Core::EndlessPromoBundleBase>().PlaceSelling(purchase.ProductId());
    if (!bought || purchase.Source == Core::EndlessPromoConstants::TransactionSource)
        return;
    _audio->TryPlay(Core::SoundId(PimbrelEndlessPromoSounds::RewardClaimed).ToString());
    if (!_animationsRoot) {
        _animationsRoot = GetNode().AddChild("BuyAnimationsRoot"); // above all places
        _animationsRoot->Rect() = RectTransform::Stretch();
    }
    for (auto& item : bought->Boosters())
        AnimateItemBought(item, *bought->RewardRoot);
}

void EndlessPromoBuyAnimation::AnimateItemBought(const Place::Booster& item, const Node& place)
{
    auto& flying = Templates::Spawn(item.Template, _animationsRoot, Container::Of(*this).get());
    flying.Require<Core::ProductItemView>().SetAmount(item.Amount);
    // Across, the copy starts at the booster's view; its height comes from a corner of the whole
    // place, so all boosters of a place start level.
    flying.SetWorldPosition({item.View->WorldPosition().x, place.WorldCorners()[1].y, 0});
    flying.SetLocalScale({0, 0});

    // Read after the world position is set, since the target is counted from where the copy now
    // stands under its root.
    auto risen = flying.LocalPosition() + Vector3{0, Sprite::UnitsPerWorldUnit, 0};
    auto& fading = flying.GetOrAdd<CanvasGroup>();
    // Growing takes 0.4 seconds and rising 0.6, so the sequence lasts 1 second. The fade starts at
    // 0.7 and takes 0.3, ending together with the rise, and only then is the node destroyed.
    Tweens::Sequence()
        .Append(Tweens::ScaleTo(flying, GetTargetScale(flying), 0.4f).Ease(Ease::BackOut))
        .Append(Tweens::MoveLocalTo(flying, risen, 0.6f))
        .Insert(0.7f, Tweens::Fade(fading, 0, 0.3f))
        .Owner(fading)
        .OnComplete([&flying] { flying.Destroy(); });
}

// What is too large is made smaller until one of its sides fits.
float EndlessPromoBuyAnimation::GetTargetScale(Node& item) const
{
    auto size = item.Rect().Size;
    // The larger ratio wins: 400 by 300 against 200 by 250 gives 0.5 and 0.83, so it's scaled by
    // 0.83 and its height fits. The upper limit of 1 keeps small items from being enlarged.
    return std::clamp(std::max(_itemMaxSize.x / size.x, _itemMaxSize.y / size.y), 0.f, 1.f);
}

} // namespace Corvanne::Pimbrel

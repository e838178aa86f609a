/*
 * Tells how much room the banner takes at the bottom, in the unit of the mediator's banner height.
 */
#include "Core/UI/Layout/BannerSafeArea.hpp"

#include "Core/App/Wallet/Wallet.hpp"
#include "Core/Monetization/Advertisement/IAdsMediator.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(BannerSafeArea);

int BannerSafeArea::BottomOffset() const
{
    // The null checks must come first, as the wallet is read right after.
    if (!_wallet || !_mediator || _wallet->NonConsumables.Get(NonConsumableType::NoAds) ||
        _wallet->Subscription.IsActive())
        return 0;
    return _mediator->BannerHeight();
}

} // namespace Corvanne::Core

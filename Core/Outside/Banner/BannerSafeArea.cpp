/*
 * Gives the banner's height as the bottom offset, or 0 without a wallet or mediator and for
 * players who paid.
 */
#include "Core/Outside/Banner/BannerSafeArea.hpp"

#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Panels/Advertisement/IAdsMediator.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(BannerSafeArea);

int BannerSafeArea::BottomOffset() const
{
    if (!_wallet || !_mediator || _wallet->NonConsumables.Get(NonConsumableType::NoAds) ||
        _wallet->Subscription.IsActive())
        return 0;
    return _mediator->BannerHeight();
}

} // namespace Corvanne::Core

#include "Core/Monetization/Advertisement/SilentAdsMediator.hpp"

namespace Corvanne::Core {

Subscription SilentAdsMediator::TemporaryDisableBanner()
{
    ++*_hiders;
    return Subscription([hiders = _hiders] { --*hiders; });
}

} // namespace Corvanne::Core

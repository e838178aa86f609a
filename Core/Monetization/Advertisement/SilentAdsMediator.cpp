#include "Core/Monetization/Advertisement/SilentAdsMediator.hpp"

namespace Corvanne::Core {

Engine::Subscription SilentAdsMediator::TemporaryDisableBanner()
{
    ++*_hiders;
    return Engine::Subscription([hiders = _hiders] { --*hiders; });
}

} // namespace Corvanne::Core

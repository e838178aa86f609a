#pragma once

#include "Core/App/Services/Service.hpp"
#include "Core/Monetization/Advertisement/IAdsMediator.hpp"

#include <memory>

namespace Corvanne::Core {

// Has no advertisements. It only keeps account of who wants the banner and who hides it.
class SilentAdsMediator final : public Service, public IAdsMediator {
public:
    Property<bool>& IsBannerRequired() override { return _isBannerRequired; }
    int BannerHeight() const override { return 0; }
    Subscription TemporaryDisableBanner() override;
    int HidersCount() const { return *_hiders; }

private:
    Property<bool> _isBannerRequired;
    std::shared_ptr<int> _hiders = std::make_shared<int>(0); // who hides the banner may outlive the service
};

} // namespace Corvanne::Core

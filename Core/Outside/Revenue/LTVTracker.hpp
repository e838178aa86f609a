#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Core/Money/Purchases/IPurchaseHandler.hpp"

namespace Corvanne::Core {

class AdRevenueService;
class CommonProfile;
class ConfigService;
class CurrencyRates;

// Adds up what the player has been worth so far, in US dollars: purchases and paid advertisements.
class LTVTracker final : public Service, public IPurchaseHandler {
public:
    void ApplyPurchase(const PurchaseInfo& purchase) override;

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void Add(double dollars);

    Ready<CommonProfile> _profile{this};
    Ready<CurrencyRates> _rates{this};
    Ready<AdRevenueService> _revenue{this};
    After<ConfigService> _after{this};
};

} // namespace Corvanne::Core

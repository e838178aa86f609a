#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Engine/Observables/Subject.hpp"

namespace Corvanne::Core {

class AdRevenueService;
class ConfigService;
class FirebaseDriver;
class FirebaseInitializer;

// Tells analytics what advertisements earned.
class FirebaseAdRevenue final : public Service {
public:
    // The dollars of each one that was told.
    const Subject<double>& AdRevenue() const { return _adRevenue; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    Subject<double> _adRevenue;
    Ready<FirebaseDriver> _driver{this};
    Ready<AdRevenueService> _revenue{this};
    After<ConfigService, FirebaseInitializer> _after{this};
};

} // namespace Corvanne::Core

#pragma once

#include "Core/Base/Services/Service.hpp"

namespace Corvanne::Core {

class PurchasesService;
class QuellonInitializer;
struct ILocalizer;

// Tells the store which products the campaigns sell, whenever the campaign SDK has loaded its configuration.
class QuellonProductsFetcher final : public Service {
protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void Fetch();

    Ready<PurchasesService> _purchases{this};
    After<ILocalizer> _after{this}; // prices have texts
};

} // namespace Corvanne::Core

#pragma once

#include "CampaignSdk/Types/ProductDef.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Render/Label.hpp"

#include <stop_token>

namespace Corvanne::Core {

struct ILocalizer;
class PurchasesService;

// What premium costs, and for how long if it is a subscription: "€3.99 monthly". It can't be seen until the store has
// confirmed that it sells the product.
class BattlePassPriceLabel final : public Component {
public:
    // Keeps up with the product's price from now on.
    void Follow(Orbisk::ProductPtr product);
    void SetVisible(bool visible);

    void Destroyed() override { _check.request_stop(); }
    static void Describe(MemberTable&) {}

private:
    Task<> UpdatePrice(Orbisk::ProductPtr product, std::string price);
    std::string PeriodOf(const Orbisk::ProductDef& product) const;
    void UpdateVisibility() { GetNode().SetActive(_isVisible && _isPriceAvailable); }

    bool _isVisible = true, _isPriceAvailable = false;
    std::stop_source _check;
    Subscription _following;
    Need<ILocalizer> _localizer{this};
    Need<PurchasesService> _purchasesService{this};
};

} // namespace Corvanne::Core

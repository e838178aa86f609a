#pragma once

#include "CampaignSdk/Types/OrbiskPlatformAPI.hpp"
#include "Utilities/Decimal.hpp"

#include <memory>
#include <string>

namespace Corvanne::Core {

// One product that the player is about to get or was given, whether for money, for a video or for nothing.
//
//     _purchases->ApplyPurchase({product, "lose_screen", campaign});
struct PurchaseInfo {
    std::shared_ptr<const Orbisk::ProductDef> Product;
    std::string Placement;        // the spot of the game
    Orbisk::CampaignPtr Campaign; // null outside campaigns; one showing always passes the same object
    // What an earlier run sold, or what was approved late, has this in place of its campaign, which may not be known
    // yet: the key under which the profile keeps the campaign's progress.
    std::string ResultId;
    std::string Source; // why, for the reports; empty takes the label of the product's kind

    // These three are empty for what the store doesn't sell; see PurchasesService::WithPrice.
    std::string FullPriceString;
    Utilities::Decimal RealPrice;
    std::string Currency;

    const std::string& ProductId() const { return Product->Id; }
};

} // namespace Corvanne::Core

#pragma once

#include <string>
#include <vector>

namespace Corvanne::Orbisk {

// So much of an item, by its name in the wallet.
struct PayoutDef {
    std::string Type;
    float Quantity = 0;
};

// One thing that a campaign offers, and what the player gets with it.
struct ProductDef {
    std::string Id;
    std::vector<PayoutDef> Payout;
    bool IsInApp = false; // sold by the store; others are earned or given
};

} // namespace Corvanne::Orbisk

#pragma once

#include "CampaignSdk/Types/ProductDef.hpp"
#include "Core/Base/Profile/ProfileSection.hpp"

#include <map>
#include <set>
#include <string>
#include <vector>

namespace Corvanne::Core {

// What a product gave when it was offered: the campaign may be over when the money arrives.
struct OfferedProduct {
    std::string Placement;
    std::string ResultId;               // see PurchaseInfo
    std::map<std::string, float> Items; // quantities by name in the wallet

    static void Describe(Utilities::MemberTable& table);
};

// What makes sure that everything paid in the store is given to the player, and once only.
class PurchasesProfile final : public ProfileSection {
public:
    std::map<std::string, OfferedProduct> Offered; // by product id, until the purchase is decided
    std::set<std::string> Granted;                 // transactions that the store may still take for open

    std::string Name() const override { return "Purchases"; }
    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Core

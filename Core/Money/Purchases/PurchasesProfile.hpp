#pragma once

#include "Core/Base/Profile/ProfileSection.hpp"
#include "Core/Money/Purchases/OfferedProduct.hpp"

#include <map>
#include <set>
#include <string>

namespace Corvanne::Core {

// What makes sure that everything paid in the store is given to the player, and once only.
class PurchasesProfile final : public ProfileSection {
public:
    // By product id, until the purchase is decided. In old files also by transaction, until it is approved.
    std::map<std::string, OfferedProduct> Offered;
    std::set<std::string> Granted; // transactions that the store may still take for open

    std::string Name() const override { return "Purchases"; }
    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Core

#pragma once

#include "Utilities/MemberTable.hpp"

#include <map>
#include <string>

namespace Corvanne::Core {

// What a product gave when it was offered: the campaign may be over when the money arrives.
struct OfferedProduct {
    std::string Placement;
    std::string ResultId;               // see PurchaseInfo
    std::map<std::string, float> Items; // quantities by name in the wallet

    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Core

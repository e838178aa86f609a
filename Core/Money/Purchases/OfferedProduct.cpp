/*
 * Names the members of an offer for JSON, so that it can be kept with its payment, as
 * StoreTransaction does.
 */
#include "Core/Money/Purchases/OfferedProduct.hpp"

#include "Utilities/Json.hpp"

namespace Corvanne::Core {

void OfferedProduct::Describe(Utilities::MemberTable& table)
{
    table.Member("Placement", &OfferedProduct::Placement);
    table.Member("ResultId", &OfferedProduct::ResultId);
    table.Member("Items", &OfferedProduct::Items);
}

} // namespace Corvanne::Core

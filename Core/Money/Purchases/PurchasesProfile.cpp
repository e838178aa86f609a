/*
 * Lists its two members in the table that describes a profile section, after those that every
 * section has in common.
 */
#include "Core/Money/Purchases/PurchasesProfile.hpp"

namespace Corvanne::Core {

const Utilities::MemberTable& PurchasesProfile::Members() const { return Utilities::TableOf<PurchasesProfile>(); }
void PurchasesProfile::Describe(Utilities::MemberTable& table)
{
    ProfileSection::Describe(table);
    table.Member("Offered", &PurchasesProfile::Offered);
    table.Member("Granted", &PurchasesProfile::Granted);
}

} // namespace Corvanne::Core

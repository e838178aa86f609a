#include "Core/Money/Purchases/PurchasesProfile.hpp"

namespace Corvanne::Core {

void PurchasesProfile::Describe(Utilities::MemberTable& table)
{
    ProfileSection::Describe(table);
    table.Member("Offered", &PurchasesProfile::Offered);
    table.Member("Granted", &PurchasesProfile::Granted);
}

} // namespace Corvanne::Core

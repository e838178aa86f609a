/*
 * Lists the members under which a store transaction is kept as JSON; LocalStore::Entry extends the
 * same table with its own.
 */
#include "Core/Money/Purchases/IStore.hpp"

#include "Utilities/Json.hpp"

namespace Corvanne::Core {

void StoreTransaction::Describe(Utilities::MemberTable& table)
{
    table.Member("Id", &StoreTransaction::Id);
    table.Member("ProductId", &StoreTransaction::ProductId);
    table.Member("Type", &StoreTransaction::Type);
    table.Member("IsFinished", &StoreTransaction::IsFinished);
    table.Member("Offered", &StoreTransaction::Offered);
    table.Member("IsTrial", &StoreTransaction::IsTrial);
    table.Member("Period", &StoreTransaction::Period);
    table.Member("ExpiresAt", &StoreTransaction::ExpiresAt);
    // Whether a payment still waits changes with the clock, so LocalStore::Owned works it out at
    // each call.
    table.LeaveOut(&StoreTransaction::IsPending);
}

} // namespace Corvanne::Core

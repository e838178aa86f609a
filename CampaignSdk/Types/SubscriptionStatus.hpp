/*
 * Gives each state of a subscription two texts and answers two separate questions about it:
 * whether it runs now, and whether money was paid for it.
 */
#pragma once

#include "Utilities/EnumTable.hpp"

namespace Corvanne::Orbisk {

enum class SubscriptionStatus { Inactive, Trial, Paid, ExpiredTrial, ExpiredPaid };

constexpr auto EnumTable(SubscriptionStatus)
{
    using enum SubscriptionStatus;
    // Each entry ties a member to its own name and a second text, as ExpiredTrial to
    // "trial_cancelled".
    return std::to_array<Utilities::EnumEntry<SubscriptionStatus>>({{Inactive, "Inactive", "free"},
                                                                    {Trial, "Trial", "trial"},
                                                                    {Paid, "Paid", "paid"},
                                                                    {ExpiredTrial, "ExpiredTrial", "trial_cancelled"},
                                                                    {ExpiredPaid, "ExpiredPaid", "paid_cancelled"}});
}
// Independent of IsPaid: Trial is active but not paid, ExpiredPaid is paid but no longer active.
constexpr bool IsActive(SubscriptionStatus status)
{
    return status == SubscriptionStatus::Trial || status == SubscriptionStatus::Paid;
}
// Money was paid for it, whether or not it is over.
constexpr bool IsPaid(SubscriptionStatus status)
{
    return status == SubscriptionStatus::Paid || status == SubscriptionStatus::ExpiredPaid;
}

} // namespace Corvanne::Orbisk

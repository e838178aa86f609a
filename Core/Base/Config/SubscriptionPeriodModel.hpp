#pragma once

namespace Corvanne::Core {

// How long one period of a subscription lasts, as the store counts it.
struct SubscriptionPeriodModel {
    int Years = 0, Months = 0, Weeks = 0, Days = 0;

    bool IsYearly() const { return *this == SubscriptionPeriodModel{1, 0, 0, 0}; }
    bool IsMonthly() const { return *this == SubscriptionPeriodModel{0, 1, 0, 0}; }
    bool IsWeekly() const { return *this == SubscriptionPeriodModel{0, 0, 1, 0}; }
    bool IsDaily() const { return *this == SubscriptionPeriodModel{0, 0, 0, 1}; }
    bool operator==(const SubscriptionPeriodModel&) const = default;
};

} // namespace Corvanne::Core

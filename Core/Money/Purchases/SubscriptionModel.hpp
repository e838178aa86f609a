#pragma once

#include "Core/Base/Config/SubscriptionPeriodModel.hpp"

#include <string>

namespace Corvanne::Core {

class SubscriptionModel {
public:
    // From what the store says of a subscription; nothing but zeros if it doesn't tell the period.
    static SubscriptionPeriodModel GetSubscriptionPeriod(const std::string& details);
    // The same as the store writes it: "P1M".
    static std::string GetPeriodText(const std::string& details);
};

} // namespace Corvanne::Core

/*
 * Reads the period out of the subscription details that the store gives as JSON, and answers with
 * an empty text or zeros where it finds none.
 */
#include "Core/Money/Purchases/SubscriptionModel.hpp"

#include "Utilities/Json.hpp"

#include <charconv>

namespace Corvanne::Core {

namespace {

// "P1Y2M3W4D"; nothing but zeros for anything else.
SubscriptionPeriodModel ParsePeriod(std::string_view text)
{
    SubscriptionPeriodModel period;
    if (!text.starts_with('P'))
        return {};
    text.remove_prefix(1);
    while (!text.empty()) {
        int count = 0;
        auto [unit, error] = std::from_chars(text.data(), text.data() + text.size(), count);
        // A number must come first and a unit must follow, so "P12" and "PT1H" give zeros, and
        // what was read before is dropped.
        if (error != std::errc() || count < 0 || unit == text.data() + text.size())
            return {};
        switch (*unit) {
        case 'Y':
            period.Years = count;
            break;
        case 'M':
            period.Months = count;
            break;
        case 'W':
            period.Weeks = count;
            break;
        case 'D':
            period.Days = count;
            break;
        default:
            return {};
        }
        // Steps past the number and its letter: after "1Y2M" the next round sees "2M".
        text.remove_prefix(static_cast<std::size_t>(unit - text.data()) + 1);
    }
    return period;
}

} // namespace

std::string SubscriptionModel::GetPeriodText(const std::string& details)
{
    // Parsing without exceptions turns broken or empty text into a value that isn't an object.
    auto json = Utilities::Json::parse(details, nullptr, false);
    auto period = json.is_object() ? json.find("subscriptionPeriod") : json.end();
    return period != json.end() && period->is_string() ? period->get<std::string>() : std::string();
}

SubscriptionPeriodModel SubscriptionModel::GetSubscriptionPeriod(const std::string& details)
{
    return ParsePeriod(GetPeriodText(details));
}

} // namespace Corvanne::Core

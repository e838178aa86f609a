/*
 * Looks up a key in a map of boxed values and converts what it finds to the type asked for; a
 * missing key and a value that won't convert both end in the caller's default.
 */
#include "Utilities/DictionaryExtensions.hpp"

#include <cmath>

namespace Corvanne::Utilities {

int DictionaryExtensions::GetInt(const BoxedMap& map, std::string_view key, int defaultValue)
{
    auto found = map.find(key);
    if (found == map.end())
        return defaultValue;
    auto value = found->second;
    if (value.IsNull())
        return 0;
    // To rounds, so the fraction must go first: 2.9 becomes 2 and -2.9 becomes -2.
    if (value.As<float>() || value.As<double>())
        value = std::trunc(*value.ToDouble());
    return value.To<int>().value_or(defaultValue);
}

double DictionaryExtensions::GetDouble(const BoxedMap& map, std::string_view key, double defaultValue)
{
    auto found = map.find(key);
    if (found == map.end())
        return defaultValue;
    return found->second.IsNull() ? 0 : found->second.ToDouble().value_or(defaultValue);
}

std::string DictionaryExtensions::GetString(const BoxedMap& map, std::string_view key, std::string defaultValue)
{
    auto found = map.find(key);
    return found == map.end() ? defaultValue : found->second.ToText().value_or(defaultValue);
}

} // namespace Corvanne::Utilities

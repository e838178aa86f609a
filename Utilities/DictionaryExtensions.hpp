#pragma once

#include "Utilities/BoxedValue.hpp"

#include <string>
#include <string_view>

namespace Corvanne::Utilities {

// Typed reads from the attribute maps of products and campaigns. A missing key or a value that makes no sense gives the
// default, never an error.
class DictionaryExtensions {
public:
    // Cuts fractions off: 2.9 is 2. A null is 0.
    static int GetInt(const BoxedMap& map, std::string_view key, int defaultValue = 0);
    static double GetDouble(const BoxedMap& map, std::string_view key, double defaultValue = 0);
    static std::string GetString(const BoxedMap& map, std::string_view key, std::string defaultValue = {});

    // Rounds fractions: 2.9 is 3.
    template <class T>
    static bool TryGetValue(const BoxedMap& map, std::string_view key, T& value)
    {
        auto found = map.find(key);
        auto converted = found == map.end() ? std::nullopt : found->second.template To<T>();
        value = converted.value_or(T{});
        return converted.has_value();
    }

    template <class Map, class Key>
    static typename Map::mapped_type SafeGetValue(const Map& map, const Key& key,
                                                  typename Map::mapped_type defaultValue = {})
    {
        auto found = map.find(key);
        return found == map.end() ? std::move(defaultValue) : found->second;
    }
};

} // namespace Corvanne::Utilities

#pragma once

#include "Utilities/BoxedValue.hpp"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Corvanne::Utilities {

// Values by name, in the order in which they were added, such as what a campaign is told about the moment at which it
// is asked for.
class NamedValues {
public:
    using Entry = std::pair<std::string, BoxedValue>;

    NamedValues() = default;
    NamedValues(std::initializer_list<Entry> entries);

    // Replaces what stood under the name.
    void Set(std::string_view name, BoxedValue value);
    void Remove(std::string_view name);
    const BoxedValue* Find(std::string_view name) const;
    // Takes over those of the other list whose names are missing here.
    void AddMissing(const NamedValues& others);

    bool IsEmpty() const { return _entries.empty(); }
    std::size_t Count() const { return _entries.size(); }
    auto begin() const { return _entries.begin(); }
    auto end() const { return _entries.end(); }
    bool operator==(const NamedValues&) const = default;

private:
    std::vector<Entry> _entries;
};

// An object with the names as keys.
template <>
struct JsonValue<NamedValues> {
    static void Read(const Json& json, NamedValues& value, JsonReader& reader);
    static Json Write(const NamedValues& value, JsonWriter& writer);
};

} // namespace Corvanne::Utilities

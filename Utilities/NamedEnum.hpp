#pragma once

#include "Utilities/Json.hpp"

namespace Corvanne::Utilities {

// An enumeration that people write by hand: whoever gets a name wrong is told the right ones.
//
//     template <>
//     struct JsonValue<Fruit> : NamedEnum<Fruit> {};
template <class E>
struct NamedEnum {
    static void Read(const Json& json, E& value, JsonReader& reader)
    {
        if (json.is_null() && reader.rules.skipNulls)
            return;
        if (!json.is_string()) {
            value = static_cast<E>(Detail::ToArithmetic<std::underlying_type_t<E>>(json, reader));
        } else if (auto member = ParseEnum<E>(json.get_ref<const std::string&>())) {
            value = *member;
        } else {
            std::string names;
            for (auto& entry : EnumMembers<E>())
                names += (names.empty() ? "" : ", ") + std::string(entry.text);
            reader.FailExpected("one of " + names, json);
        }
    }
    static Json Write(const E& value, JsonWriter& writer)
    {
        return writer.rules.enumsAsText ? Json(EnumText(value)) : Json(std::to_underlying(value));
    }
};

} // namespace Corvanne::Utilities

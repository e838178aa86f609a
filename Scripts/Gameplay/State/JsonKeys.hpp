#pragma once

#include "Utilities/EnumTable.hpp"
#include "Utilities/Json.hpp"

#include <algorithm>

namespace Corvanne::Gameplay {

// Whether an enumeration's value, or every value in a list of them, is a member.
template <class T>
bool IsKnown(const T& value)
{
    if constexpr (Utilities::ListedEnum<T>)
        return Utilities::FindEnumEntry(value) != nullptr;
    else if constexpr (requires { requires Utilities::ListedEnum<typename T::value_type>; })
        return std::ranges::all_of(value, IsKnown<typename T::value_type>);
    else
        return true;
}

// Reads the key if it is there; kinds that do not exist are refused.
template <class T>
void ReadKey(const Utilities::Json& json, std::string_view key, T& value, Utilities::JsonReader& reader)
{
    auto found = json.find(key);
    if (found == json.end())
        return;
    Utilities::JsonReader::Step step(reader, key);
    reader.Read(*found, value);
    if (!IsKnown(value))
        reader.FailExpected("known kinds", *found);
}

// Writes the value unless it is what a reader assumes anyway.
template <class T>
void WriteKey(Utilities::Json& json, std::string_view key, const T& value, Utilities::JsonWriter& writer)
{
    if (value != T())
        json[key] = writer.Write(value);
}

} // namespace Corvanne::Gameplay

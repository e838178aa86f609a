/*
 * Keeps named values in a vector that is searched from the front. Set() keeps every name unique,
 * and the other methods rely on that. A changed value keeps its place, so the order is that of
 * first adding, and it counts when two lists are compared.
 */
#include "Utilities/NamedValues.hpp"

namespace Corvanne::Utilities {

NamedValues::NamedValues(std::initializer_list<Entry> entries)
{
    for (auto& [name, value] : entries)
        Set(name, value);
}

void NamedValues::Set(std::string_view name, BoxedValue value)
{
    auto found = std::ranges::find(_entries, name, &Entry::first);
    if (found == _entries.end())
        _entries.emplace_back(name, std::move(value));
    else
        found->second = std::move(value);
}

void NamedValues::Remove(std::string_view name)
{
    std::erase_if(_entries, [&](auto& entry) { return entry.first == name; });
}

// The pointer holds only until the list next changes, since adding or removing may move the
// entries.
const BoxedValue* NamedValues::Find(std::string_view name) const
{
    auto found = std::ranges::find(_entries, name, &Entry::first);
    return found == _entries.end() ? nullptr : &found->second;
}

void NamedValues::AddMissing(const NamedValues& others)
{
    for (auto& [name, value] : others)
        if (!Find(name))
            _entries.emplace_back(name, value);
}

void JsonValue<NamedValues>::Read(const Json& json, NamedValues& value, JsonReader& reader)
{
    if (!json.is_object())
        reader.FailExpected("an object", json);
    // Old entries go first, so the result holds only what the object names.
    value = {};
    for (auto& [name, entry] : json.items()) {
        BoxedValue boxed;
        reader.ReadAt(name, entry, boxed);
        value.Set(name, std::move(boxed));
    }
}

Json JsonValue<NamedValues>::Write(const NamedValues& value, JsonWriter& writer)
{
    Json object = Json::object();
    for (auto& [name, entry] : value)
        object[name] = writer.Write(entry);
    return object;
}

} // namespace Corvanne::Utilities

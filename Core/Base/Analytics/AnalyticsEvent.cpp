/*
 * Keeps event parameters as a list of name and text pairs, and turns them into named values or log
 * text. Lookups scan the list from the front, and Set reuses an existing entry instead of adding a
 * second one under the same name.
 */
#include "Core/Base/Analytics/AnalyticsEvent.hpp"

#include "Engine/Log.hpp"

#include <algorithm>

namespace Corvanne::Core {

void AnalyticsParams::Set(std::string_view name, std::string value)
{
    auto entry = std::ranges::find(_entries, name, &std::pair<std::string, std::string>::first);
    if (entry == _entries.end())
        _entries.emplace_back(name, std::move(value));
    else
        entry->second = std::move(value);
}

void AnalyticsParams::Remove(std::string_view name)
{
    std::erase_if(_entries, [&](auto& entry) { return entry.first == name; });
}

const std::string* AnalyticsParams::Find(std::string_view name) const
{
    // The pointer aims into the vector, so a later Set or Remove can invalidate it.
    auto entry = std::ranges::find(_entries, name, &std::pair<std::string, std::string>::first);
    return entry == _entries.end() ? nullptr : &entry->second;
}

Utilities::NamedValues AnalyticsParams::ToValues() const
{
    Utilities::NamedValues values;
    for (auto& [name, value] : _entries)
        values.Set(name, value);
    return values;
}

std::string AnalyticsParams::ToText() const
{
    std::string text;
    for (auto& [name, value] : _entries)
        text += name + ": " + value + "\n";
    return text;
}

std::string AnalyticsEvent::ToText() const
{
    // typeid of a polymorphic object gives the derived class.
    return _name + " (" + TypeName(typeid(*this)) + ") with params:\n" +
           (_params.IsEmpty() ? "Empty\n" : _params.ToText());
}

} // namespace Corvanne::Core

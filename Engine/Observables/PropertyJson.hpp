// How observable values stand in JSON. Include it where a class with such members describes them.
#pragma once

#include "Engine/Observables/ObservableList.hpp"
#include "Engine/Observables/ObservableMap.hpp"
#include "Engine/Observables/Property.hpp"
#include "Utilities/Json.hpp"

namespace Corvanne::Utilities {

// Saved files write {"Value": x}, others just x; both are read. Subscribers hear of a value that differs.
template <class T>
struct JsonValue<Property<T>> {
    static void Read(const Json& json, Property<T>& property, JsonReader& reader)
    {
        // Starts from a copy of the present value, so whatever the reader leaves untouched is
        // kept.
        T value = property.Value();
        if (json.is_object() && json.size() == 1 && json.contains("Value"))
            reader.ReadAt("Value", json["Value"], value);
        else if (json.is_object() && json.empty())
            return;
        else
            reader.Read(json, value);
        // Set compares first: reading 5 over 5 tells nobody, while a type without == counts as
        // changed every time.
        property.Set(std::move(value));
    }
    static Json Write(const Property<T>& property, JsonWriter& writer)
    {
        auto value = writer.Write(property.Value());
        return writer.rules.propertiesAsObjects ? Json{{"Value", std::move(value)}} : value;
    }
};

template <class T>
struct JsonValue<ObservableList<T>> {
    static void Read(const Json& json, ObservableList<T>& list, JsonReader& reader)
    {
        if (json.is_null() && reader.rules.skipNulls)
            return;
        // Read aside first, so a read that throws leaves the list as it was. Subscribers then get
        // one reset, not an add per item.
        std::vector<T> items;
        reader.Read(json, items);
        list.Reset(std::move(items));
    }
    static Json Write(const ObservableList<T>& list, JsonWriter& writer) { return writer.Write(list.Items()); }
};

template <class K, class V>
struct JsonValue<ObservableMap<K, V>> {
    static void Read(const Json& json, ObservableMap<K, V>& map, JsonReader& reader)
    {
        if (json.is_null() && reader.rules.skipNulls)
            return;
        if (!json.is_object())
            reader.FailExpected("an object", json);
        // With {a, b} in the map and only b in the JSON, filling in place keeps a; otherwise a
        // goes.
        if (!reader.rules.fillInPlace)
            map.Clear();
        for (auto& [key, value] : json.items())
            reader.Attempt(key, [&] {
                auto name = Detail::ParseKey<K>(key, reader);
                // Has to be asked before GetOrAdd, after which the key is there in either case.
                bool isNew = !map.Contains(name);
                try {
                    // A new key is published before its value is read, so OnAdded handlers see it
                    // as first made. A known key is read over without OnReplaced.
                    reader.Read(value, map.GetOrAdd(name));
                } catch (const Utilities::JsonError&) {
                    if (isNew)
                        map.Remove(name);
                    throw;
                }
            });
    }
    static Json Write(const ObservableMap<K, V>& map, JsonWriter& writer)
    {
        // Made an object at once, so that an empty map gives {} and not null.
        Json object = Json::object();
        for (auto& [key, value] : map)
            object[Detail::KeyText(key)] = writer.Write(value);
        return object;
    }
};

} // namespace Corvanne::Utilities

// How each kind of value stands in JSON. Included by Json.hpp.
#pragma once

#include "Utilities/EnumTable.hpp"
#include "Utilities/JsonReader.hpp"
#include "Utilities/MemberTable.hpp"

#include <array>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <unordered_map>
#include <utility>

namespace Corvanne::Utilities {

// Specialise it for a type with a form of its own:
//     static void Read(const Json& json, T& value, JsonReader& reader);
//     static Json Write(const T& value, JsonWriter& writer);
template <class T>
struct JsonValue;

namespace Detail {

// These traits choose the branch in JsonReader::Read and JsonWriter::Write at compile time. The
// general template answers false, and a specialisation answers true for its container.
template <class T>
inline constexpr bool IsVector = false;
template <class T, class A>
inline constexpr bool IsVector<std::vector<T, A>> = true;
template <class T>
inline constexpr bool IsArray = false;
template <class T, std::size_t N>
inline constexpr bool IsArray<std::array<T, N>> = true;
template <class T>
inline constexpr bool IsSet = false;
// Matches a std::set with the default order. One with its own comparator is not recognised and
// ends at the static_assert in Read and Write, unless it has a JsonValue of its own.
template <class T>
inline constexpr bool IsSet<std::set<T>> = true;
template <class T>
inline constexpr bool IsMap = false;
template <class K, class V, class C>
inline constexpr bool IsMap<std::map<K, V, C>> = true;
template <class K, class V>
inline constexpr bool IsMap<std::unordered_map<K, V>> = true;
template <class T>
inline constexpr bool IsOptional = false;
template <class T>
inline constexpr bool IsOptional<std::optional<T>> = true;
template <class T>
inline constexpr bool IsPointer = false;
template <class T>
inline constexpr bool IsPointer<std::shared_ptr<T>> = true;
template <class T>
inline constexpr bool IsPointer<std::unique_ptr<T>> = true;
template <class T>
inline constexpr bool IsPair = false;
template <class A, class B>
inline constexpr bool IsPair<std::pair<A, B>> = true;

// Asks for Read alone. A specialisation without Write still passes, and stops compiling once
// JsonWriter::Write is used with the type.
template <class T>
concept HasJsonValue =
    requires(const Json& json, T& value, JsonReader& reader) { JsonValue<T>::Read(json, value, reader); };

// Numbers are rounded to the nearest integer, halves to even; what does not fit is an error.
std::int64_t ToInteger(const Json& json, std::int64_t least, std::int64_t most, JsonReader& reader);
std::uint64_t ToUnsigned(const Json& json, std::uint64_t most, JsonReader& reader);
double ToNumber(const Json& json, JsonReader& reader);
// Writes 0.1f as 0.1 and not as 0.10000000149011612.
double ShortestDouble(float value);

// The limits come from T itself, so a std::uint8_t takes 255 and refuses 256. Nothing is cut off
// by the cast.
template <class T>
T ToArithmetic(const Json& json, JsonReader& reader)
{
    if constexpr (std::is_floating_point_v<T>)
        return static_cast<T>(ToNumber(json, reader));
    else if constexpr (std::is_signed_v<T>)
        return static_cast<T>(ToInteger(json, std::numeric_limits<T>::min(), std::numeric_limits<T>::max(), reader));
    else
        return static_cast<T>(ToUnsigned(json, std::numeric_limits<T>::max(), reader));
}

// Makes the key text that ParseKey turns back into a key. An enumeration goes by its name here,
// whatever enumsAsText says; the number 5 becomes "5".
template <class K>
std::string KeyText(const K& key)
{
    if constexpr (std::is_enum_v<K>)
        return EnumName(key);
    else if constexpr (std::is_arithmetic_v<K>)
        return std::to_string(key);
    else
        return std::string(key);
}

template <class K>
K ParseKey(const std::string& text, JsonReader& reader)
{
    if constexpr (std::is_same_v<K, std::string>) {
        return text;
    } else if constexpr (std::is_enum_v<K>) {
        // Names go first. Any other text is read as a number of the underlying type, so that keys
        // written as numbers are understood too.
        if (auto value = ParseEnum<K>(text))
            return *value;
        return static_cast<K>(ParseKey<std::underlying_type_t<K>>(text, reader));
    } else {
        // With false as its last argument the parser doesn't throw but returns a discarded value,
        // which is no number. So "abc" ends in Fail with the place, as a JsonError that Attempt
        // can catch.
        auto number = Json::parse(text, nullptr, false);
        if (!number.is_number())
            reader.Fail("the key \"" + text + "\" is not a number");
        return ToArithmetic<K>(number, reader);
    }
}

} // namespace Detail

// The order of the branches matters. A JsonValue of the type's own wins over everything and sees
// nulls itself; optionals and pointers give null a meaning; only then comes the general rule for
// nulls, and bool and enumerations stand before the other numbers.
template <class T>
void JsonReader::Read(const Json& json, T& value)
{
    using namespace Detail;
    if constexpr (HasJsonValue<T>) {
        JsonValue<T>::Read(json, value, *this);
    } else if constexpr (IsOptional<T>) {
        // Null empties the optional even when skipNulls is set, because this stands before the
        // general rule for nulls. An optional int under refuseNullIntegers is the exception and
        // goes on below.
        if (json.is_null() && (!std::is_same_v<T, std::optional<int>> || !rules.refuseNullIntegers))
            return value.reset();
        bool isNew = !value;
        if (isNew || !rules.fillInPlace)
            value.emplace();
        try {
            Read(json, *value);
        } catch (const JsonError&) {
            // Takes back the default value made above, so that an optional that was empty doesn't
            // look as if something had been read into it.
            if (isNew)
                value.reset();
            throw;
        }
    } else if constexpr (IsPointer<T>) {
        using Object = typename T::element_type;
        if (json.is_null())
            return value.reset();
        // The table makes a new object even with fillInPlace, since "$type" may ask for another
        // class. It is assigned after it has been read completely, so an error leaves the old
        // object in place.
        if constexpr (HasKinds<Object>) {
            value = KindTable<Object>::Of().Read(json, *this);
        } else {
            // Filling in place keeps the object, so other holders of a shared_ptr see the new
            // values. Otherwise this pointer gets an object of its own and the others keep the old
            // one.
            if (!value || !rules.fillInPlace)
                value.reset(new Object());
            Read(json, *value);
        }
    } else if (json.is_null() && (rules.skipNulls || !(std::is_arithmetic_v<T> || std::is_enum_v<T>))) {
        // Without skipNulls, numbers, bools and enumerations go on to their own branches with the
        // null. Texts, lists, maps and described classes are left as they are in both cases, and
        // so is a member of type Json.
        return;
    } else if constexpr (std::is_same_v<T, bool>) {
        // Stands before the arithmetic branch because bool is an arithmetic type too; there 0 and
        // 1 would pass as values.
        if (!json.is_boolean())
            FailExpected("true or false", json);
        value = json.template get<bool>();
    } else if constexpr (std::is_enum_v<T>) {
        if (json.is_string()) {
            auto& text = json.template get_ref<const std::string&>();
            if constexpr (ListedEnum<T>)
                if (auto member = ParseFlags<T>(text)) {
                    value = *member;
                    return;
                }
            // A text that is no name may still hold a number, such as "3". The call below then
            // takes the numeric path, and can't come back here because the parsed value is no
            // longer a text.
            auto number = Json::parse(text, nullptr, false);
            if (!number.is_number())
                FailExpected("one of the enumeration's names", json);
            return Read(number, value);
        }
        // Checks the range of the underlying type, not whether a member has this number.
        value = static_cast<T>(ToArithmetic<std::underlying_type_t<T>>(json, *this));
    } else if constexpr (std::is_arithmetic_v<T>) {
        value = ToArithmetic<T>(json, *this);
    } else if constexpr (std::is_same_v<T, std::string>) {
        if (!json.is_string())
            FailExpected("a text", json);
        value = json.template get<std::string>();
    } else if constexpr (std::is_same_v<T, Json>) {
        value = json;
    } else if constexpr (IsVector<T> || IsSet<T>) {
        if (!json.is_array())
            FailExpected("a list", json);
        // Entries are gathered aside, so an error that is thrown leaves the old list untouched.
        // With onError set, a bad entry is left out and later ones move up: from [1, "x", 3] a
        // list of ints becomes 1, 3, and the message names [1].
        T made;
        for (std::size_t i = 0; i < json.size(); ++i) {
            typename T::value_type entry{};
            // The same call serves both containers: a vector appends, while a set takes the end as
            // a mere hint and drops duplicates.
            if (Attempt("[" + std::to_string(i) + "]", [&] { Read(json[i], entry); }))
                made.insert(made.end(), std::move(entry));
        }
        value = std::move(made);
    } else if constexpr (IsArray<T>) {
        // The length must match exactly. Entries are read with ReadAt and not Attempt, as a fixed
        // array can't leave one out: a bad entry fails the whole array.
        if (!json.is_array() || json.size() != value.size())
            FailExpected("a list of " + std::to_string(value.size()), json);
        for (std::size_t i = 0; i < value.size(); ++i)
            ReadAt("[" + std::to_string(i) + "]", json[i], value[i]);
    } else if constexpr (IsPair<T>) {
        if (!json.is_object())
            FailExpected("an object with Item1 and Item2", json);
        if (json.contains("Item1"))
            ReadAt("Item1", json["Item1"], value.first);
        if (json.contains("Item2"))
            ReadAt("Item2", json["Item2"], value.second);
        if (onUnknownKey)
            for (auto& [key, part] : json.items())
                if (key != "Item1" && key != "Item2")
                    onUnknownKey(Place() + ": expected Item1 and Item2, found " + key);
    } else if constexpr (IsMap<T>) {
        if (!json.is_object())
            FailExpected("an object", json);
        if (!rules.fillInPlace)
            value.clear();
        for (auto& [key, entry] : json.items())
            Attempt(key, [&] {
                // The key is parsed inside Attempt, so a bad key costs just its entry. A key that
                // is already there is read into its present value; for int keys, "1" and "1.0"
                // meet in the same entry.
                auto [place, isNew] = value.try_emplace(ParseKey<typename T::key_type>(key, *this));
                try {
                    Read(entry, place->second);
                } catch (const JsonError&) {
                    // Removes only what this reading has added; an entry that was there before
                    // stays in the map.
                    if (isNew)
                        value.erase(place);
                    throw;
                }
            });
    } else {
        static_assert(Described<T>, "This type needs a member table (Describe) or a JsonValue of its own.");
        ReadMembers(TableOf<T>(), json, &value, *this);
    }
}

template <class T>
Json JsonWriter::Write(const T& value)
{
    using namespace Detail;
    if constexpr (HasJsonValue<T>) {
        return JsonValue<T>::Write(value, *this);
    } else if constexpr (IsOptional<T> || IsPointer<T>) {
        // A pointer to a class with kinds comes back to Write as its base class and so reaches the
        // KindTable branch, which finds the real class.
        return value ? Write(*value) : Json(nullptr);
    } else if constexpr (HasKinds<T>) {
        return KindTable<T>::Of().Write(value, *this);
    } else if constexpr (std::is_enum_v<T>) {
        if constexpr (ListedEnum<T>)
            if (rules.enumsAsText)
                return EnumText(value);
        return std::to_underlying(value);
    } else if constexpr (std::is_same_v<T, float>) {
        return Detail::ShortestDouble(value);
    } else if constexpr (std::is_arithmetic_v<T> || std::is_same_v<T, std::string> || std::is_same_v<T, Json>) {
        return value;
    } else if constexpr (IsVector<T> || IsArray<T> || IsSet<T>) {
        Json list = Json::array();
        // The cast hands Write the plain entry type even where a container gives out proxies, as
        // std::vector<bool> may.
        for (const auto& entry : value)
            list.push_back(Write(static_cast<const typename T::value_type&>(entry)));
        return list;
    } else if constexpr (IsPair<T>) {
        return Json{{"Item1", Write(value.first)}, {"Item2", Write(value.second)}};
    } else if constexpr (IsMap<T>) {
        // Starts as an object so that an empty map is written as {} and not as null. A
        // std::unordered_map is written in its own unspecified order.
        Json object = Json::object();
        for (auto& [key, entry] : value)
            object[KeyText(key)] = Write(entry);
        return object;
    } else {
        static_assert(Described<T>, "This type needs a member table (Describe) or a JsonValue of its own.");
        return WriteMembers(TableOf<T>(), &value, *this);
    }
}

template <class E>
const EnumAccess& EnumAccess::Of()
{
    static const EnumAccess access{
        [] {
            std::vector<std::pair<std::int64_t, std::string_view>> options;
            for (auto& entry : EnumMembers<E>())
                options.emplace_back(std::to_underlying(entry.value), entry.name);
            return options;
        }(),
        [](const void* value) { return static_cast<std::int64_t>(*static_cast<const E*>(value)); },
        [](void* value, std::int64_t number) { *static_cast<E*>(value) = static_cast<E>(number); }};
    return access;
}

template <class List>
const ListAccess& ListAccess::Of()
{
    // Static, so that the lambdas below can use both helpers without capturing them. A lambda with
    // captures would not convert to the plain function pointers of ListAccess.
    static constexpr auto get = [](void* list) -> List& { return *static_cast<List*>(list); };
    static constexpr auto place = [](List& list, std::size_t index) {
        return list.begin() + static_cast<std::ptrdiff_t>(index);
    };
    // The entry type is kept as a function and not called here, so a class that holds a list of
    // itself doesn't need its own type while that is still being built. Indexes are not checked,
    // and an address from `at` is invalid once the vector grows or its entry is removed.
    static const ListAccess access{
        &ValueType::Of<typename List::value_type>,
        [](const void* list) { return static_cast<const List*>(list)->size(); },
        [](void* list, std::size_t index) -> void* { return &get(list)[index]; },
        [](void* list) { get(list).emplace_back(); },
        [](void* list, std::size_t index) { get(list).erase(place(get(list), index)); },
        [](void* list, std::size_t a, std::size_t b) { std::iter_swap(place(get(list), a), place(get(list), b)); }};
    return access;
}

template <class Base>
auto KindTable<Base>::Find(const Base& object) const -> const Entry&
{
    // typeid looks at the object's real class, as Base has a virtual destructor. The match is
    // exact: a class derived from a listed one needs a line of its own.
    auto found = std::ranges::find(_entries, std::type_index(typeid(object)), &Entry::type);
    if (found == _entries.end())
        throw std::logic_error(std::string(typeid(object).name()) + " is missing among the kinds of its base class");
    return *found;
}

template <class Base>
std::unique_ptr<Base> KindTable<Base>::Read(const Json& json, JsonReader& reader) const
{
    if (!json.is_object())
        reader.FailExpected("an object", json);
    // A copy, because "$type" has to go before ReadMembers sees the keys; it is no member and
    // would count as unknown.
    auto members = json;
    auto name = json.value("$type", Json());
    members.erase("$type");
    // Without a "$type", or with null there, the base class is meant. If the base doesn't list
    // itself, nothing is found and the error below names the kinds that are possible.
    auto kind = std::ranges::find_if(
        _entries, [&](const Entry& entry) { return name.is_null() ? entry.type == typeid(Base) : name == entry.name; });
    if (kind == _entries.end()) {
        std::string known;
        for (auto& entry : _entries)
            known += (known.empty() ? "" : " or ") + entry.name;
        JsonReader::Step step(reader, "$type");
        reader.FailExpected(known, name);
    }
    auto object = kind->make();
    // The address is that of the Base part, while the offsets count from the start of the derived
    // object. Both agree only if Base stands at the very start, which is why the described base
    // must come first.
    ReadMembers(kind->members(), members, object.get(), reader);
    return object;
}

template <class Base>
Json KindTable<Base>::Write(const Base& object, JsonWriter& writer) const
{
    auto& kind = Find(object);
    auto members = WriteMembers(kind.members(), &object, writer);
    if (kind.type == typeid(Base))
        return members;
    // "$type" is put in first and the members are appended, since this Json type keeps the order
    // of insertion.
    Json json{{"$type", kind.name}};
    json.update(members);
    return json;
}

template <class Pointer>
const KindAccess& KindAccess::Of()
{
    using Table = KindTable<typename Pointer::element_type>;
    static constexpr auto entries = []() -> auto& { return Table::Of().Entries(); };
    static const KindAccess access{{[] {
                                        std::vector<std::pair<std::int64_t, std::string_view>> options{{-1, "None"}};
                                        // "None" is already in the list, so its size less one
                                        // counts from 0: the first kind gets 0, the second 1. Each
                                        // number is thus the index in Entries(), which the getter
                                        // and setter below rely on.
                                        for (auto& entry : entries())
                                            options.emplace_back(std::ssize(options) - 1, entry.name);
                                        return options;
                                    }(),
                                    [](const void* pointer) -> std::int64_t {
                                        auto& held = *static_cast<const Pointer*>(pointer);
                                        // Find returns a reference into the entries, so the
                                        // distance from the first one is the index. An object of a
                                        // class that isn't listed makes Find throw.
                                        return held ? &Table::Of().Find(*held) - entries().data() : -1;
                                    },
                                    [](void* pointer, std::int64_t kind) {
                                        auto& held = *static_cast<Pointer*>(pointer);
                                        // Choosing a kind replaces the object with a fresh one,
                                        // even if the kind stays the same; its former values are
                                        // not carried over.
                                        held = kind < 0 ? nullptr : entries()[static_cast<std::size_t>(kind)].make();
                                    }},
                                   [](void* pointer) -> void* { return static_cast<Pointer*>(pointer)->get(); },
                                   [](const void* pointer) {
                                       auto& held = *static_cast<const Pointer*>(pointer);
                                       return held ? &Table::Of().Find(*held).members() : nullptr;
                                   }};
    return access;
}

template <class T>
const ValueType& ValueType::Of()
{
    static const ValueType type = [] {
        ValueType made{
            typeid(T),
            [](const Json& json, void* value, JsonReader& reader) { reader.Read(json, *static_cast<T*>(value)); },
            [](const void* value, JsonWriter& writer) { return writer.Write(*static_cast<const T*>(value)); }};
        if constexpr (ListedEnum<T>)
            made.enumeration = &EnumAccess::Of<T>();
        if constexpr (Detail::IsVector<T>)
            made.list = &ListAccess::Of<T>();
        // The function is stored, not called. Describe may ask for the type of a member that leads
        // back to T, and calling TableOf here would enter a table that is still being built.
        if constexpr (Described<T>)
            made.members = &TableOf<T>;
        // Two nested conditions, because element_type exists only for pointers; joined with && the
        // second would not compile for other types.
        if constexpr (Detail::IsPointer<T>)
            if constexpr (HasKinds<typename T::element_type>)
                made.kinds = &KindAccess::Of<T>();
        return made;
    }();
    return type;
}

} // namespace Corvanne::Utilities

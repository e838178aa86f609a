// One table per class: what is saved, configured, placed in a scene or shown in a debug window is listed once, in
// order, in the class itself:
//
//     static void Describe(MemberTable& table) {
//         table.Member("SkipMenuMaxLevel", &ProgressConfig::SkipMenuMaxLevel).Remote("skip_menu_max_level");
//         table.Method("PlaySound", &ProgressConfig::PlaySound);
//     }
//
// A derived class calls Base::Describe(table) first; the described base is the first one in its list of bases.
//
// Nothing is forgotten in silence: every value among the members has a line, or says `table.LeaveOut(&C::Member)`. Only
// classes with a DescribedInPart of their own, such as components, have values that nobody sets from outside.
#pragma once

#include "Utilities/JsonReader.hpp"

#include <functional>
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

namespace Corvanne::Utilities {

struct ValueType;
class MemberTable;

// The members of an enumeration, and a value as its number.
struct EnumAccess {
    std::vector<std::pair<std::int64_t, std::string_view>> options; // with their names
    std::int64_t (*get)(const void* value);
    void (*set)(void* value, std::int64_t number);

    template <class E>
    static const EnumAccess& Of();
};

// A list whose entries can be changed one by one.
struct ListAccess {
    const ValueType& (*entry)();
    std::size_t (*size)(const void* list);
    void* (*at)(void* list, std::size_t index);
    void (*add)(void* list); // a fresh entry at the end
    void (*remove)(void* list, std::size_t index);
    void (*swap)(void* list, std::size_t a, std::size_t b);

    template <class List>
    static const ListAccess& Of();
};

// A pointer to an object that may be of several classes; see KindTable.
struct KindAccess {
    EnumAccess choice; // which class it is, or -1 for no object
    void* (*object)(void* pointer);
    const MemberTable* (*members)(const void* pointer); // of the object's class

    template <class Pointer>
    static const KindAccess& Of();
};

// What can be done with a member without knowing its type at compile time.
struct ValueType {
    std::type_index index;
    void (*read)(const Json& json, void* value, JsonReader& reader);
    Json (*write)(const void* value, JsonWriter& writer);
    const EnumAccess* enumeration = nullptr;   // of an enumeration with a table
    const ListAccess* list = nullptr;          // of a vector
    const MemberTable& (*members)() = nullptr; // of a described class
    const KindAccess* kinds = nullptr;         // of a pointer to a class with derived ones

    template <class T>
    static const ValueType& Of();
};

// Makes a long row of members easier to read in debug windows.
struct Decoration {
    enum class Kind { Label, Space, Separator };
    Kind kind = Kind::Label;
    std::string text; // of the label, or the separator's color: "gray", "#ff8000"
    float size = 12;  // of the letters, or the space's height

    static Decoration Label(std::string_view text, float size = 12) { return {Kind::Label, std::string(text), size}; }
    static Decoration Space(float height) { return {Kind::Space, {}, height}; }
    static Decoration Separator(std::string_view color) { return {Kind::Separator, std::string(color)}; }
};

class MemberInfo {
public:
    std::string name;
    std::size_t offset = 0;
    const ValueType* type = nullptr;
    std::string remoteId;                           // the remote feature that overwrites it
    bool remoteAlways = false;                      // at every delivery, not just the first
    bool required = false;                          // a reference that scene data must set
    bool saved = true;                              // part of saved files
    bool hidden = false;                            // not shown in debug windows
    std::optional<std::pair<double, double>> range; // for sliders in debug windows
    std::string label;                              // of each entry of a list in debug windows
    std::function<bool(std::int64_t)> offers;       // which members of the enumeration a picker shows
    std::vector<Decoration> decorations;            // above the member in debug windows

    MemberInfo& Remote(std::string_view id, bool always = false) { return remoteId = id, remoteAlways = always, *this; }
    MemberInfo& Required() { return required = true, *this; }
    MemberInfo& NotSaved() { return saved = false, *this; }
    MemberInfo& Hidden() { return hidden = true, *this; }
    MemberInfo& Range(double from, double to) { return range = {from, to}, *this; }
    MemberInfo& Label(std::string_view text) { return label = text, *this; }
    // A picker offers only the members that the function accepts.
    template <class E>
    MemberInfo& Only(bool (*accepts)(E))
    {
        offers = [accepts](std::int64_t number) { return accepts(static_cast<E>(number)); };
        return *this;
    }
    MemberInfo& Below(Decoration decoration) { return decorations.push_back(std::move(decoration)), *this; }

    void* In(void* object) const { return static_cast<char*>(object) + offset; }
    const void* In(const void* object) const { return static_cast<const char*>(object) + offset; }
    // The member itself when it has the type asked for, else none.
    template <class T>
    T* As(void* object) const
    {
        return type->index == typeid(T) ? static_cast<T*>(In(object)) : nullptr;
    }
};

struct MethodInfo {
    std::string name;
    std::function<void(void* object)> call;
};

template <class T>
concept Described = requires(MemberTable& table) { T::Describe(table); };
template <class T>
concept DescribedWhole = Described<T> && !requires { typename T::DescribedInPart; };

template <Described T>
const MemberTable& TableOf();

// Builds the tables of all classes that are described as a whole. Called at the start, it tells at once what one of
// them has forgotten, not only when the first such object is saved.
void BuildTables();
bool ListTable(const MemberTable& (*table)());
template <class T>
inline const bool IsListed = ListTable(&TableOf<T>);

class MemberTable {
public:
    template <class C, class T>
    MemberInfo& Member(std::string_view name, T C::* member)
    {
        if constexpr (DescribedWhole<C>)
            static_cast<void>(&IsListed<C>);
        auto& info = _members.emplace_back();
        info.name = name;
        info.offset = OffsetOf(member);
        info.type = &ValueType::Of<T>();
        _known.emplace_back(info.offset, sizeof(T));
        return info;
    }
    // A method without arguments that data may call by name, such as an event of an animation clip.
    template <class C>
    void Method(std::string_view name, void (C::*method)())
    {
        _methods.push_back({std::string(name), [method](void* object) { (static_cast<C*>(object)->*method)(); }});
    }

    // A value that is neither saved nor configured.
    template <class C, class T>
    void LeaveOut(T C::* member)
    {
        _known.emplace_back(OffsetOf(member), sizeof(T));
    }

    const std::vector<MemberInfo>& Members() const { return _members; }
    const std::vector<MethodInfo>& Methods() const { return _methods; }
    const MemberInfo* Find(std::string_view name) const;
    const MethodInfo* FindMethod(std::string_view name) const;
    // Whether a member that has a line or was left out stands at this place in the object.
    bool Knows(std::size_t offset) const;

private:
    template <class C, class T>
    __attribute__((no_sanitize("undefined"))) static std::size_t OffsetOf(T C::* member)
    {
        alignas(C) static char place[sizeof(C)];
        auto object = reinterpret_cast<C*>(place);
        return static_cast<std::size_t>(reinterpret_cast<char*>(&(object->*member)) - place);
    }
    std::vector<MemberInfo> _members;
    std::vector<MethodInfo> _methods;
    std::vector<std::pair<std::size_t, std::size_t>> _known; // where members stand, and their sizes
};

// Throws std::logic_error with the names of the class and of a member that its table has forgotten.
template <class T>
void RequireEveryMember(const MemberTable& table);

// The class's table, built at its first use.
template <Described T>
const MemberTable& TableOf()
{
    static const MemberTable table = [] {
        MemberTable made;
        T::Describe(made);
        if constexpr (DescribedWhole<T>)
            RequireEveryMember<T>(made);
        return made;
    }();
    return table;
}

// The classes that may stand where a member is a pointer to their base. The base lists them, and itself if it may stand
// there too:
//
//     static void Kinds(KindTable<Reward>& table) {
//         table.Kind<CoinReward>("CoinReward");
//         table.Kind<SkinReward>("SkinReward");
//     }
//
// In JSON an object says in "$type" which of them it is; one of the base class says nothing.
template <class Base>
class KindTable {
public:
    struct Entry {
        std::string name;
        std::type_index type;
        std::unique_ptr<Base> (*make)();
        const MemberTable& (*members)();
    };

    template <std::derived_from<Base> T>
    void Kind(std::string_view name)
    {
        static_assert(std::has_virtual_destructor_v<Base>);
        _entries.push_back({std::string(name), typeid(T),
                            []() -> std::unique_ptr<Base> { return std::make_unique<T>(); }, &TableOf<T>});
    }
    static const KindTable& Of()
    {
        static const KindTable table = [] {
            KindTable made;
            Base::Kinds(made);
            return made;
        }();
        return table;
    }

    const std::vector<Entry>& Entries() const { return _entries; }
    const Entry& Find(const Base& object) const;
    std::unique_ptr<Base> Read(const Json& json, JsonReader& reader) const;
    Json Write(const Base& object, JsonWriter& writer) const;

private:
    std::vector<Entry> _entries;
};

template <class T>
concept HasKinds = requires(KindTable<T>& table) { T::Kinds(table); };

// Fills a described object from a JSON object; absent keys leave their members alone.
void ReadMembers(const MemberTable& table, const Json& json, void* object, JsonReader& reader);
Json WriteMembers(const MemberTable& table, const void* object, JsonWriter& writer);

} // namespace Corvanne::Utilities

#include "Utilities/JsonValues.hpp"

/*
 * Parses and writes JSON and carries it into and out of C++ objects by way of member tables.
 * ParseJson gives a tree or throws a JsonError that names the place. ReadMembers looks up each key
 * of an object in a table and lets the member's type read the value into its address; WriteMembers
 * walks the table the other way. JsonReader holds the source and the steps down to the current
 * value, from which its messages are made. The number helpers check the range before they convert.
 */
#include "Utilities/Json.hpp"

#include <charconv>
#include <cmath>
#include <fmt/format.h>

namespace Corvanne::Utilities {

namespace {

// Deeper texts are refused: no file of the game needs them, and reading them would use up the stack.
constexpr int DeepestNesting = 200;
constexpr char NoSuchMember[] = "there is no member of this name";

// Unlike the library's message, ours never quotes the text, which may hold keys and tokens.
struct PlaceFinder : nlohmann::json_sax<Json> {
    std::size_t errorAt = 0;
    int depth = 0;
    // Tells a refusal for depth from a syntax error, as both end the parse with false.
    bool tooDeep = false;

    bool null() override { return true; }
    bool boolean(bool) override { return true; }
    bool number_integer(number_integer_t) override { return true; }
    bool number_unsigned(number_unsigned_t) override { return true; }
    bool number_float(number_float_t, const string_t&) override { return true; }
    bool string(string_t&) override { return true; }
    bool binary(binary_t&) override { return true; }
    bool start_object(std::size_t) override { return Deeper(); }
    bool key(string_t&) override { return true; }
    bool end_object() override { return --depth, true; }
    bool start_array(std::size_t) override { return Deeper(); }
    bool end_array() override { return --depth, true; }
    bool parse_error(std::size_t position, const std::string&, const nlohmann::detail::exception&) override
    {
        errorAt = position;
        return false;
    }
    bool Deeper()
    {
        tooDeep = ++depth > DeepestNesting;
        return !tooDeep;
    }
};

} // namespace

Json ParseJson(std::string_view text, std::string_view source)
{
    // Without this the byte order mark would count in the reported column.
    if (text.starts_with("\xEF\xBB\xBF"))
        text.remove_prefix(3);
    PlaceFinder finder;
    // The first pass builds nothing and only checks; the tree is built once the text is known to
    // be valid and not too deep.
    if (Json::sax_parse(text, &finder))
        return Json::parse(text);
    if (finder.tooDeep)
        throw JsonError(fmt::format("{}: nested deeper than {} levels", source, DeepestNesting));
    auto before = text.substr(0, std::min(finder.errorAt ? finder.errorAt - 1 : 0, text.size()));
    auto line = std::count(before.begin(), before.end(), '\n') + 1;
    auto column = before.size() - (before.rfind('\n') + 1) + 1;
    throw JsonError(fmt::format("{}: line {}, column {}: this is not valid JSON", source, line, column));
}

std::string JsonText(const Json& json, bool indented)
{
    return json.dump(indented ? 2 : -1, ' ', false, Json::error_handler_t::replace);
}

std::string JsonReader::Place() const
{
    std::string place = _source;
    // The steps a, [2] and b after the source f give "f: a[2].b".
    for (std::size_t i = 0; i < _steps.size(); ++i)
        place += (i == 0 ? ": " : _steps[i].starts_with('[') ? "" : ".") + _steps[i];
    return place;
}

void JsonReader::Fail(std::string_view problem) const { throw JsonError(Place() + ": " + std::string(problem)); }

void JsonReader::FailExpected(std::string_view expected, const Json& found) const
{
    auto text = found.dump(-1, ' ', false, Json::error_handler_t::replace);
    if (text.size() > 40)
        text = found.is_object() ? "an object" : found.is_array() ? "a list" : "a long text";
    Fail(fmt::format("expected {}, found {}", expected, text));
}

const MemberInfo* MemberTable::Find(std::string_view name) const
{
    for (auto& member : _members)
        if (member.name == name)
            return &member;
    return nullptr;
}

const MethodInfo* MemberTable::FindMethod(std::string_view name) const
{
    for (auto& method : _methods)
        if (method.name == name)
            return &method;
    return nullptr;
}

bool MemberTable::Knows(std::size_t offset) const
{
    // Unsigned subtraction tests both ends at once: for a start of 8 and a size of 4, offset 11
    // gives 3 and is known, while offset 4 wraps to a huge number.
    return std::ranges::any_of(_known, [&](auto& place) { return offset - place.first < place.second; });
}

static auto& ListedTables()
{
    // Being local, the list exists as soon as the first call needs it, even during static
    // initialisation of another source file.
    static std::vector<const MemberTable& (*)()> tables;
    return tables;
}

bool ListTable(const MemberTable& (*table)())
{
    ListedTables().push_back(table);
    return true;
}

void BuildTables()
{
    for (auto table : ListedTables())
        table();
}

void ReadMembers(const MemberTable& table, const Json& json, void* object, JsonReader& reader)
{
    if (!json.is_object())
        reader.FailExpected("an object", json);
    // Only keys in the JSON are visited, so a member without one keeps its value.
    for (auto& [key, value] : json.items())
        reader.Attempt(key, [&] {
            if (value.is_null() && reader.rules.leaveOutNulls)
                return;
            auto member = table.Find(key);
            // A member that is known but not saved is skipped silently; it does not count as
            // unknown.
            if (member && member->saved)
                member->type->read(value, member->In(object), reader);
            else if (!member && reader.rules.refuseUnknownKeys)
                reader.Fail(NoSuchMember);
            else if (!member && reader.onUnknownKey)
                reader.onUnknownKey(reader.Place() + ": " + NoSuchMember);
        });
}

Json WriteMembers(const MemberTable& table, const void* object, JsonWriter& writer)
{
    Json json = Json::object();
    for (auto& member : table.Members()) {
        if (!member.saved)
            continue;
        auto value = member.type->write(member.In(object), writer);
        if (!value.is_null() || !writer.rules.leaveOutNulls)
            json[member.name] = std::move(value);
    }
    return json;
}

namespace Detail {

void MemberCheck::Check(const void* member, std::string_view indent, std::string_view name, bool isValue)
{
    if (!IsInside(indent))
        _outer = {};
    auto offset = static_cast<const char*>(member) - static_cast<const char*>(_object);
    // Where an outer member is set, the message names that one instead of the inner name.
    if (isValue && !_table.Knows(static_cast<std::size_t>(offset)))
        throw std::logic_error(fmt::format("{}::{} is missing in Describe, and not left out there", _class,
                                           _outer.empty() ? name : _outer));
}

double ToNumber(const Json& json, JsonReader& reader)
{
    if (!json.is_number())
        reader.FailExpected("a number", json);
    return json.get<double>();
}

double ShortestDouble(float value)
{
    char text[32];
    auto end = std::to_chars(text, text + sizeof text, value).ptr;
    // Widening 0.1f directly gives 0.10000000149011612; the detour through its shortest text gives
    // 0.1.
    double number = value;
    std::from_chars(text, end, number);
    return number;
}

std::int64_t ToInteger(const Json& json, std::int64_t least, std::int64_t most, JsonReader& reader)
{
    // Must come before the signed read, which would turn 2^63 into a negative number. The cast
    // needs a limit that is not negative.
    if (json.is_number_unsigned() && json.get<std::uint64_t>() > static_cast<std::uint64_t>(most))
        reader.FailExpected(fmt::format("a whole number from {} to {}", least, most), json);
    if (json.is_number_integer()) {
        auto value = json.get<std::int64_t>();
        if (value < least || value > most)
            reader.FailExpected(fmt::format("a whole number from {} to {}", least, most), json);
        return value;
    }
    // Fractions are rounded, by default with halves to even: 2.5 gives 2. The negated test below
    // also turns away NaN.
    auto value = std::nearbyint(ToNumber(json, reader));
    // 2^63 itself does not fit, and is the first double beyond the largest value that does.
    if (!(value >= static_cast<double>(least) && value <= static_cast<double>(most) && value < 0x1p63))
        reader.FailExpected(fmt::format("a whole number from {} to {}", least, most), json);
    return static_cast<std::int64_t>(value);
}

std::uint64_t ToUnsigned(const Json& json, std::uint64_t most, JsonReader& reader)
{
    if (json.is_number_unsigned() && json.get<std::uint64_t>() <= most)
        return json.get<std::uint64_t>();
    // In parsed text, an integer that gets this far is negative or above the limit; -1 makes the
    // test below fail for both.
    auto value = json.is_number_integer() ? -1.0 : std::nearbyint(ToNumber(json, reader));
    // The largest 64-bit limit becomes 2^64 as a double, so the last comparison is needed to keep
    // out a value that the cast cannot hold.
    if (!(value >= 0 && value <= static_cast<double>(most) && value < 0x1p64))
        reader.FailExpected(fmt::format("a whole number from 0 to {}", most), json);
    return static_cast<std::uint64_t>(value);
}

} // namespace Detail

} // namespace Corvanne::Utilities

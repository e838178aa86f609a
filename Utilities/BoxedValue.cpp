/*
 * Converts a value that may hold one of several types into the type a caller asks for, and carries
 * it to and from JSON. Each conversion visits the content with one case per type it understands;
 * where a catch-all case returns an empty optional, that is how a caller learns that the content
 * doesn't convert. Text is parsed strictly, as a whole or not at all. Lists and maps go back
 * through the reader or writer for their entries, so they may nest.
 */
#include "Utilities/BoxedValue.hpp"

#include "Utilities/StringExtensions.hpp"

#include <charconv>
#include <cmath>
#include <fmt/format.h>

namespace Corvanne::Utilities {

namespace {

// Joins lambdas into one overload set for std::visit. A generic case matches exactly and so beats
// a conversion: where char32_t has no case of its own, it goes to the catch-all instead of turning
// into a number.
template <class... Cases>
struct Match : Cases... {
    using Cases::operator()...;
};

// Gives nothing for empty text, for a number out of range, or when anything is left over, as in
// "12a".
template <class T>
std::optional<T> ParseWhole(std::string_view text)
{
    // std::from_chars takes no leading plus, so one is removed. "+-5" keeps its plus and fails
    // instead of passing as -5.
    if (text.starts_with('+') && !text.starts_with("+-"))
        text.remove_prefix(1);
    T number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

std::optional<std::int64_t> RoundedWithin(double value, std::int64_t least, std::int64_t most)
{
    // In the default rounding mode halves go to the even neighbour: 2.5 gives 2 and 3.5 gives 4.
    auto rounded = std::nearbyint(value);
    // The cast below is undefined outside this range. The upper end is excluded because 2^63
    // itself doesn't fit, and the negated form also turns away NaN, for which both comparisons are
    // false.
    if (!(rounded >= -0x1p63 && rounded < 0x1p63))
        return std::nullopt;
    auto number = static_cast<std::int64_t>(rounded);
    return number >= least && number <= most ? std::optional(number) : std::nullopt;
}

// Only the text is lowered, so the word has to be given in lower case. The unsigned char matters,
// as std::tolower is undefined for negative values other than EOF.
bool IsWord(std::string_view text, std::string_view word)
{
    return std::ranges::equal(text, word, {}, [](unsigned char c) { return std::tolower(c); });
}

} // namespace

// Lists and maps are equal by content, even when they are held by different pointers. Different
// types are never equal: a signed 1 differs from an unsigned 1 and from 1.0.
bool BoxedValue::operator==(const BoxedValue& other) const
{
    return std::visit(Match{[]<class T>(const std::shared_ptr<T>& mine, const std::shared_ptr<T>& its) {
                                return mine == its || (mine && its && *mine == *its);
                            },
                            []<class T>(const T& mine, const T& its) { return mine == its; },
                            [](const auto&, const auto&) { return false; }},
                      _content, other._content);
}

// Both bounds are inclusive. Fractions in numbers are rounded, but text has to be whole: the
// double 12.5 gives 12, the text "12.5" nothing.
std::optional<std::int64_t> BoxedValue::ToInteger(std::int64_t least, std::int64_t most) const
{
    using Result = std::optional<std::int64_t>;
    auto within = [&](std::int64_t number) { return number >= least && number <= most ? Result(number) : Result(); };
    return std::visit(Match{[&](bool value) { return within(value); }, [&](char32_t value) { return within(value); },
                            [&](std::int64_t value) { return within(value); },
                            [&](std::uint64_t value) {
                                // A greater value would turn negative in the cast and could then
                                // pass the bounds.
                                return value <= std::numeric_limits<std::int64_t>::max()
                                           ? within(static_cast<std::int64_t>(value))
                                           : Result();
                            },
                            [&](float value) { return RoundedWithin(value, least, most); },
                            [&](double value) { return RoundedWithin(value, least, most); },
                            [&](const Decimal& value) {
                                // Going through the digits lets ParseWhole refuse a decimal that
                                // is too large for 64 bits.
                                auto number = ParseWhole<std::int64_t>(value.Round(0).ToText());
                                return number ? within(*number) : Result();
                            },
                            [&](const std::string& value) {
                                auto number = ParseWhole<std::int64_t>(StringExtensions::Trimmed(value));
                                return number ? within(*number) : Result();
                            },
                            [](const auto&) { return Result(); }},
                      _content);
}

std::optional<double> BoxedValue::ToDouble() const
{
    using Result = std::optional<double>;
    return std::visit(Match{[](bool value) { return Result(value ? 1 : 0); },
                            [](std::int64_t value) { return Result(static_cast<double>(value)); },
                            [](std::uint64_t value) { return Result(static_cast<double>(value)); },
                            [](float value) { return Result(value); }, [](double value) { return Result(value); },
                            [](const Decimal& value) { return Result(value.ToDouble()); },
                            [](const std::string& value) {
                                // A copy of its own, since the commas are erased from it.
                                std::string digits(StringExtensions::Trimmed(value));
                                // Commas count as separators of thousands wherever they stand:
                                // "1,234.5" gives 1234.5, and "1,5" gives 15.
                                std::erase(digits, ',');
                                return ParseWhole<double>(digits);
                            },
                            [](const auto&) { return Result(); }},
                      _content);
}

std::optional<Decimal> BoxedValue::ToDecimal() const
{
    using Result = std::optional<Decimal>;
    // Unsigned numbers go through their digits, which keeps values above the signed range exact.
    // Text is passed on untrimmed, so Decimal::Parse alone decides what it accepts.
    return std::visit(
        Match{[](bool value) { return Result(value ? 1 : 0); }, [](std::int64_t value) { return Result(value); },
              [](std::uint64_t value) { return Decimal::Parse(std::to_string(value)); },
              [](float value) { return Decimal::FromDouble(value, 7); },
              [](double value) { return Decimal::FromDouble(value); },
              [](const Decimal& value) { return Result(value); },
              [](const std::string& value) { return Decimal::Parse(value); }, [](const auto&) { return Result(); }},
        _content);
}

// Numbers are true unless they are zero, but text has to be one of two words: the number 1 is
// true, while the text "1" gives nothing.
std::optional<bool> BoxedValue::ToBool() const
{
    using Result = std::optional<bool>;
    return std::visit(
        Match{[](bool value) { return Result(value); }, [](std::int64_t value) { return Result(value != 0); },
              [](std::uint64_t value) { return Result(value != 0); }, [](float value) { return Result(value != 0); },
              [](double value) { return Result(value != 0); },
              [](const Decimal& value) { return Result(!value.IsZero()); },
              [](const std::string& value) {
                  auto word = StringExtensions::Trimmed(value);
                  bool isTrue = IsWord(word, "true");
                  // The word "false" is a successful result that holds false; only other words
                  // give an empty one.
                  return isTrue || IsWord(word, "false") ? Result(isTrue) : Result();
              },
              [](const auto&) { return Result(); }},
        _content);
}

std::optional<std::string> BoxedValue::ToText() const
{
    using Result = std::optional<std::string>;
    // An empty value gives empty text, not a missing result. The last case formats whatever
    // numbers remain, so lists and maps need cases of their own: fmt can't format their pointers.
    return std::visit(Match{[](std::monostate) { return Result(""); },
                            [](bool value) { return Result(value ? "True" : "False"); },
                            [](char32_t value) {
                                auto quoted = fmt::format("\"\\u{:04x}\"", static_cast<unsigned>(value));
                                auto text = Json::parse(quoted, nullptr, false);
                                return text.is_string() ? Result(text.get<std::string>()) : Result();
                            },
                            [](const Decimal& value) { return Result(value.ToText()); },
                            [](const DateTime& value) { return Result(value.ToText()); },
                            [](const std::string& value) { return Result(value); },
                            [](const std::shared_ptr<const BoxedList>&) { return Result(); },
                            [](const std::shared_ptr<const BoxedMap>&) { return Result(); },
                            [](auto number) { return Result(fmt::format("{}", number)); }},
                      _content);
}

void JsonValue<BoxedValue>::Read(const Json& json, BoxedValue& value, JsonReader& reader)
{
    switch (json.type()) {
    case Json::value_t::boolean:
        value = json.get<bool>();
        break;
    // The parser stores a number without a minus sign as unsigned, so -5 arrives here and 5 in the
    // next case. The two stay different types in the box.
    case Json::value_t::number_integer:
        value = json.get<std::int64_t>();
        break;
    case Json::value_t::number_unsigned:
        value = json.get<std::uint64_t>();
        break;
    case Json::value_t::number_float:
        value = json.get<double>();
        break;
    case Json::value_t::string:
        value = json.get<std::string>();
        break;
    case Json::value_t::array: {
        BoxedList list;
        // Each entry is read in place and may itself be a list or a map.
        for (auto& entry : json)
            reader.Read(entry, list.emplace_back());
        value = std::move(list);
        break;
    }
    case Json::value_t::object: {
        BoxedMap map;
        reader.Read(json, map);
        value = std::move(map);
        break;
    }
    default:
        // Null ends up here and clears whatever the value held before.
        value = {};
    }
}

Json JsonValue<BoxedValue>::Write(const BoxedValue& value, JsonWriter& writer)
{
    // Not every type survives a round trip: a character comes back as text, and a decimal as a
    // number with no more than a double's precision.
    return std::visit(Match{[](std::monostate) { return Json(nullptr); },
                            [&](char32_t) { return Json(*value.ToText()); },
                            [&](const Decimal& number) { return Json(number.ToDouble()); },
                            [&](const std::shared_ptr<const BoxedList>& list) {
                                // The cast selects the writer for a plain vector, which then
                                // writes the entries one by one.
                                return writer.Write(static_cast<const std::vector<BoxedValue>&>(*list));
                            },
                            [&](const std::shared_ptr<const BoxedMap>& map) { return writer.Write(*map); },
                            [&](const auto& plain) { return writer.Write(plain); }},
                      value.Get());
}

void JsonValue<BoxedMap>::Read(const Json& json, BoxedMap& value, JsonReader& reader)
{
    if (!json.is_object())
        reader.FailExpected("an object", json);
    // Without this, keys from an earlier read would stay among the new ones.
    value.clear();
    for (auto& [key, entry] : json.items())
        reader.ReadAt(key, entry, value[key]);
}

Json JsonValue<BoxedMap>::Write(const BoxedMap& value, JsonWriter& writer)
{
    // A default Json is null, so an empty map would be written as null instead of {}.
    Json object = Json::object();
    for (auto& [key, entry] : value)
        object[key] = writer.Write(entry);
    return object;
}

} // namespace Corvanne::Utilities

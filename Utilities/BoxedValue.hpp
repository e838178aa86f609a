#pragma once

#include "Utilities/DateTime.hpp"
#include "Utilities/Decimal.hpp"

#include <map>
#include <memory>
#include <string>
#include <type_traits>
#include <variant>
#include <vector>

namespace Corvanne::Utilities {

struct BoxedList;
struct BoxedMap;

// A value that carries its own kind, as attributes of products and campaigns do. Lists and maps are shared, not copied.
class BoxedValue {
public:
    using Content =
        std::variant<std::monostate, bool, char32_t, std::int64_t, std::uint64_t, float, double, Decimal, DateTime,
                     std::string, std::shared_ptr<const BoxedList>, std::shared_ptr<const BoxedMap>>;

    BoxedValue() = default; // null
    template <class T>
        requires(!std::is_same_v<std::remove_cvref_t<T>, BoxedValue>)
    BoxedValue(T&& value) : _content(Wrap(std::forward<T>(value)))
    {
    }

    bool IsNull() const { return std::holds_alternative<std::monostate>(_content); }
    const Content& Get() const { return _content; }
    template <class T>
    const T* As() const
    {
        return std::get_if<T>(&_content);
    }
    // Of the same kind and value; lists and maps are compared by what they hold.
    bool operator==(const BoxedValue& other) const;

    // Numbers, texts and switches are converted into each other; the result is none where that makes no sense.
    // Fractions are rounded to whole numbers, halves to even, and nothing is ever cut to fit.
    std::optional<std::int64_t> ToInteger(std::int64_t least, std::int64_t most) const;
    std::optional<double> ToDouble() const;
    std::optional<Decimal> ToDecimal() const;
    std::optional<bool> ToBool() const;
    std::optional<std::string> ToText() const; // of a null: an empty one

    // The value as a T, taken as it is or converted.
    template <class T>
    std::optional<T> To() const
    {
        if constexpr (std::is_same_v<T, bool>)
            return ToBool();
        else if constexpr (std::is_same_v<T, double>)
            return ToDouble();
        else if constexpr (std::is_same_v<T, Decimal>)
            return ToDecimal();
        else if constexpr (std::is_same_v<T, std::string>)
            return ToText();
        else if constexpr (std::is_same_v<T, BoxedValue>)
            return *this;
        else if constexpr (std::is_same_v<T, int>) {
            auto number = ToInteger(std::numeric_limits<int>::min(), std::numeric_limits<int>::max());
            return number ? std::optional(static_cast<int>(*number)) : std::nullopt;
        } else {
            auto found = As<T>();
            return found ? std::optional(*found) : std::nullopt;
        }
    }

private:
    template <class T>
    static Content Wrap(T&& value)
    {
        using Plain = std::remove_cvref_t<T>;
        if constexpr (std::is_same_v<Plain, bool> || std::is_same_v<Plain, char32_t> || std::is_floating_point_v<Plain>)
            return Content(std::in_place_type<Plain>, value);
        else if constexpr (std::is_enum_v<Plain>)
            return static_cast<std::int64_t>(value);
        else if constexpr (std::is_unsigned_v<Plain> && sizeof(Plain) == 8)
            return static_cast<std::uint64_t>(value);
        else if constexpr (std::is_integral_v<Plain>)
            return static_cast<std::int64_t>(value);
        else if constexpr (std::is_convertible_v<T, std::string_view>)
            return std::string(std::string_view(value));
        else if constexpr (std::is_same_v<Plain, BoxedList> || std::is_same_v<Plain, BoxedMap>)
            return std::make_shared<const Plain>(std::forward<T>(value));
        else
            return Content(std::forward<T>(value));
    }

    Content _content;
};

struct BoxedList : std::vector<BoxedValue> {
    using std::vector<BoxedValue>::vector;
};
struct BoxedMap : std::map<std::string, BoxedValue, std::less<>> {
    using std::map<std::string, BoxedValue, std::less<>>::map;
};

template <>
struct JsonValue<BoxedValue> {
    static void Read(const Json& json, BoxedValue& value, JsonReader& reader);
    static Json Write(const BoxedValue& value, JsonWriter& writer);
};
template <>
struct JsonValue<BoxedMap> {
    static void Read(const Json& json, BoxedMap& value, JsonReader& reader);
    static Json Write(const BoxedMap& value, JsonWriter& writer);
};

} // namespace Corvanne::Utilities

// Values that a back end may leave out, or that it may send in a form that this version of the game doesn't know.
#pragma once

#include "Engine/Log.hpp"
#include "Utilities/Json.hpp"

#include <exception>
#include <optional>

namespace Corvanne::Orbisk {

// None for null and, with a word in the log, for what the reading refuses with a Utilities::JsonError.
template <class Read>
auto ReadOrNone(const Utilities::Json& json, Read read) -> std::optional<decltype(read())>
{
    if (json.is_null())
        return std::nullopt;
    try {
        return read();
    } catch (const Utilities::JsonError&) {
        Log::Exception(std::current_exception(), "[Orbisk]");
        return std::nullopt;
    }
}

class StringNullableEnumConverter {
public:
    template <Utilities::ListedEnum E>
    static std::optional<E> Read(const Utilities::Json& json)
    {
        return ReadOrNone(json, [&] {
            E value{};
            Utilities::JsonReader("Orbisk").Read(json, value);
            return value;
        });
    }
};

} // namespace Corvanne::Orbisk

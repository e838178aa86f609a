#pragma once

#include "Utilities/Json.hpp"

#include <concepts>
#include <string>
#include <string_view>

namespace Corvanne::Core {

enum class JsonFormatter { None, Indented };

// Reads and writes JSON texts that come from outside, such as remote settings and offers. Nothing that such a text
// holds ever throws: reading answers false, and the caller decides whether that is worth a word in the log.
class IJsonSerializer {
public:
    virtual ~IJsonSerializer() = default;

    // If that fails, the value is as good as new. Types that can't be assigned are read into a pointer to one.
    template <std::movable T>
    bool TryDeserialize(std::string_view json, T& value)
    {
        T read{};
        bool success = TryDeserialize(json, Utilities::ValueType::Of<T>(), &read);
        value = success ? std::move(read) : T{};
        return success;
    }
    template <class T>
    std::string Serialize(const T& value, JsonFormatter formatter = JsonFormatter::None)
    {
        return Serialize(&value, Utilities::ValueType::Of<T>(), formatter);
    }

    // The same for a type that is known only at run time. After a failure the value may be filled in part.
    virtual bool TryDeserialize(std::string_view json, const Utilities::ValueType& type, void* value) = 0;
    virtual std::string Serialize(const void* value, const Utilities::ValueType& type, JsonFormatter formatter) = 0;
};

} // namespace Corvanne::Core

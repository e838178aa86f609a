/*
 * Reads and writes values through the functions of their run-time type, and turns every
 * std::exception on the way in into false.
 */
#include "Core/Base/Config/DefaultJsonSerializer.hpp"

namespace Corvanne::Core {

using namespace Utilities;

bool DefaultJsonSerializer::TryDeserialize(std::string_view json, const ValueType& type, void* value)
{
    try {
        JsonReader reader("text", {.skipNulls = false, .refuseNullIntegers = true});
        // Parsing comes first: a text that isn't JSON leaves the value untouched, while a later
        // mistake may leave it half filled.
        type.read(ParseJson(json, "text"), value, reader);
        return true;
    } catch (const std::exception&) {
        return false; // the answer is all that callers want to know
    }
}

std::string DefaultJsonSerializer::Serialize(const void* value, const ValueType& type, JsonFormatter formatter)
{
    JsonWriter writer({.propertiesAsObjects = true});
    return JsonText(type.write(value, writer), formatter == JsonFormatter::Indented);
}

} // namespace Corvanne::Core

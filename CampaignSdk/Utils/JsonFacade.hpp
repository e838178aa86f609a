#pragma once

#include "Utilities/Json.hpp"

#include <string>
#include <string_view>

namespace Corvanne::Orbisk {

// The one way in which the SDK reads and writes JSON texts.
class JsonFacade {
public:
    // Enumerations by name; what is missing is left out.
    static constexpr Utilities::JsonRules DefaultSettings{.enumsAsText = true, .leaveOutNulls = true};

    template <class T>
    static std::string SerializeObject(const T& value, bool indented = false)
    {
        return Utilities::JsonText(ToJson(value), indented);
    }
    template <class T>
    static std::string SerializeObject(const T& value, const Utilities::JsonRules& settings)
    {
        return Utilities::JsonText(ToJson(value, settings));
    }
    // Throws Utilities::JsonError, which tells what is wrong and where.
    template <class T>
    static T DeserializeObject(std::string_view text)
    {
        constexpr std::string_view source = "Orbisk";
        T value{};
        Utilities::JsonReader reader{std::string(source)};
        reader.Read(Utilities::ParseJson(text, source), value);
        return value;
    }
    static bool IsNullOrEmpty(std::string_view text) { return text.empty() || text == "null"; }

    // A record's empty texts count as missing.
    template <class T>
    static Utilities::Json ToJson(const T& value, const Utilities::JsonRules& settings = DefaultSettings)
    {
        auto json = Utilities::JsonWriter(settings).Write(value);
        if constexpr (Utilities::Described<T>)
            LeaveOutEmptyTexts(json);
        return json;
    }

private:
    static void LeaveOutEmptyTexts(Utilities::Json& record);
};

} // namespace Corvanne::Orbisk

#pragma once

#include "Engine/Observables/Subscription.hpp"
#include "Utilities/Json.hpp"

#include <string>

namespace Corvanne::Orbisk {

// An entry of the remote configuration as the game reads it. Whoever reads one declares it beside that code, and its
// makers hear of a mistake before a player meets it:
//
//     const KnownFeature Feature("daily_gift_config", [](const Json& json, JsonReader& reader) { … });
class KnownFeature {
public:
    // Reads the entry; what the reader fails at costs it.
    using Check = void (*)(const Utilities::Json& json, Utilities::JsonReader& reader);

    KnownFeature(std::string name, Check check);
    // Null for a name that nobody has declared.
    static Check Find(const std::string& name);

    // Answers whether all of it could be read, and is worth a closer look.
    template <class T>
    static bool Read(const Utilities::Json& json, T& value, Utilities::JsonReader& reader)
    {
        bool isRead = true;
        auto tell = reader.onError;
        Subscription after([&] { reader.onError = tell; });
        reader.onError = [&](const std::string& mistake) {
            isRead = false;
            tell(mistake);
        };
        reader.Read(json, value);
        return isRead;
    }
    // Where something is missing, a misspelt name is the likely reason, and says more.
    template <Utilities::Described T>
    [[noreturn]] static void FailMissing(const Utilities::Json& json, Utilities::JsonReader& reader,
                                         const std::string& mistake)
    {
        auto isKnown = [](std::string_view name) { return Utilities::TableOf<T>().Find(name) != nullptr; };
        FailMissing(json, reader, mistake, isKnown, "there is no member of this name"); // as the reader calls it
    }
    [[noreturn]] static void FailMissing(const Utilities::Json& json, Utilities::JsonReader& reader,
                                         const std::string& mistake, bool (*isKnown)(std::string_view name),
                                         const char* unknown);
};

} // namespace Corvanne::Orbisk

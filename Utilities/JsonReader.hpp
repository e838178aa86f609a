// The reader and the writer of JSON text. Include Json.hpp, which adds how each kind of value is read and written.
#pragma once

#include <nlohmann/json.hpp>

#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace Corvanne::Utilities {

using Json = nlohmann::ordered_json;

// What is wrong in a JSON text, and where: source, place, and what was expected.
struct JsonError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Parses a whole text; text after the value is an error. The source (a file name) stands at the front of the message,
// which names line and column but never quotes the text.
Json ParseJson(std::string_view text, std::string_view source);

// The text of a value. Broken UTF-8 in a text is replaced, so that one bad name never keeps a file from being written.
std::string JsonText(const Json& json, bool indented = false);

// How files of one kind are read and written.
struct JsonRules {
    // Reading: true fills existing objects, empties lists before filling and merges maps; false replaces lists and
    // maps.
    bool fillInPlace = false;
    bool skipNulls = true; // a null leaves the member as it is; false makes it an error where null has no meaning
    bool refuseNullIntegers = false; // a null is an error even for an optional int
    bool refuseUnknownKeys = false;  // an unknown key is an error instead of being passed over
    // Writing
    bool enumsAsText = false;
    bool leaveOutNulls = false;       // members that are null; a reader passes over them, whatever their type
    bool propertiesAsObjects = false; // an observable value as {"Value": x} instead of x; both are read
};

// Reads one JSON value after another and knows where it is, for messages.
class JsonReader {
public:
    explicit JsonReader(std::string source, JsonRules rules = {}, void* context = nullptr)
        : rules(rules), context(context), _source(std::move(source))
    {
    }

    const JsonRules rules;
    void* const context; // what specialised values need to know, such as the scene in which references are looked up
    // Set to go on after an error, which then costs only the member or the entry that can't be read: a member keeps its
    // value, an entry of a list or map is left out. Unset, Fail throws.
    std::function<void(const std::string& message)> onError;
    // Hears of unknown keys and missing files that are passed over.
    std::function<void(const std::string& message)> onUnknownKey;

    template <class T>
    void Read(const Json& json, T& value);
    // Reads a value one step further down, such as a member or a list entry.
    template <class T>
    void ReadAt(std::string_view step, const Json& json, T& value)
    {
        Step guard(*this, step);
        Read(json, value);
    }

    // Does the part of the reading that a member or an entry takes; answers whether it could be read.
    template <class Part>
    bool Attempt(std::string_view step, const Part& part)
    {
        Step guard(*this, step);
        try {
            part();
            return true;
        } catch (const JsonError& error) {
            if (!onError)
                throw;
            onError(error.what());
            return false;
        }
    }

    // Ends the reading of this value with a message that names the place.
    [[noreturn]] void Fail(std::string_view problem) const;
    [[noreturn]] void FailExpected(std::string_view expected, const Json& found) const;
    std::string Place() const;

    class Step {
    public:
        Step(JsonReader& reader, std::string_view step) : _reader(reader) { reader._steps.emplace_back(step); }
        ~Step() { _reader._steps.pop_back(); }

    private:
        JsonReader& _reader;
    };

private:
    std::string _source;
    std::vector<std::string> _steps;
};

class JsonWriter {
public:
    explicit JsonWriter(JsonRules rules = {}, const void* context = nullptr) : rules(rules), context(context) {}
    const JsonRules rules;
    const void* const context;

    template <class T>
    Json Write(const T& value);
};

} // namespace Corvanne::Utilities

/*
 * Writes messages of the game to the engine's log with a common tag, and objects as JSON inside
 * them. The calls can stay in the code of every build, because a constant decides at compile time
 * whether they do anything.
 */
#pragma once

#include "Engine/Log.hpp"
#include "Utilities/Json.hpp"

#include <fmt/args.h>
#include <fmt/format.h>

#include <exception>
#include <string>
#include <string_view>

namespace Corvanne::Pimbrel {

// Words for whoever works on the game. They are written only by builds with ENABLE_CORE_LOGGING.
class CustomLogs {
public:
#ifdef ENABLE_CORE_LOGGING
    static constexpr bool IsEnabled = true;
#else
    static constexpr bool IsEnabled = false;
#endif

    static void StringLog(std::string_view message) { Write(LogKind::Info, message); }
    static void StringLogWarning(std::string_view message) { Write(LogKind::Warning, message); }
    static void StringLogError(std::string_view message) { Write(LogKind::Error, message); }
    static void StringLogException(const std::exception& error)
    {
        // An exception goes to the log as it is, without the tag.
        if constexpr (IsEnabled)
            Log::Write(LogKind::Exception, error.what());
    }

    // Puts the objects, as JSON, where the message says {0}, {1} and so on.
    template <class... T>
    static void ObjectLog(std::string_view message, const T&... objects)
    {
        // Without logging the objects aren't even turned into JSON, so such a call costs nothing
        // beyond its arguments.
        if constexpr (IsEnabled)
            StringLog(Fill(message, objects...));
    }
    template <class... T>
    static void ObjectLogError(std::string_view message, const T&... objects)
    {
        if constexpr (IsEnabled)
            StringLogError(Fill(message, objects...));
    }

private:
    static void Write(LogKind kind, std::string_view message)
    {
        if constexpr (IsEnabled)
            Log::Write(kind, "[Vondral] " + std::string(message));
    }

    template <class... T>
    static std::string Fill(std::string_view message, const T&... objects)
    {
        // The store keeps its own copies of the strings, so the temporaries pushed into it may go.
        fmt::dynamic_format_arg_store<fmt::format_context> texts;
        (texts.push_back(SerializeParams(objects)), ...);
        // The message is read at run time. A {2} with only two objects throws a format error, and
        // a brace meant as text has to be doubled.
        return fmt::vformat(message, texts);
    }

    template <class T>
    static std::string SerializeParams(const T& object)
    {
        auto json = Utilities::JsonWriter().Write(object);
        // An object that becomes JSON null leaves its place in the message empty.
        return json.is_null() ? "" : Utilities::JsonText(json);
    }
};

} // namespace Corvanne::Pimbrel

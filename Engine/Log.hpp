#pragma once

#include "Engine/Observables/Subscription.hpp"

#include <exception>
#include <functional>
#include <string>
#include <string_view>
#include <typeindex>
#include <typeinfo>

namespace Corvanne {

enum class LogKind { Info, Warning, Error, Exception };

// The one log of the program. Any thread may write; listeners are called on the writing thread.
class Log {
public:
    using Listener = std::function<void(LogKind kind, const std::string& message)>;

    static void Info(std::string_view message) { Write(LogKind::Info, message); }
    static void Warning(std::string_view message) { Write(LogKind::Warning, message); }
    static void Error(std::string_view message) { Write(LogKind::Error, message); }
    // Writes what an exception says, after a few words on what was being done.
    static void Exception(std::exception_ptr failure, std::string_view context);
    static void Write(LogKind kind, std::string_view message);

    [[nodiscard]] static Subscription Listen(Listener listener);
};

// A class name without its namespaces, for messages.
std::string TypeName(const std::type_info& type);
std::string TypeName(std::type_index type);

// What an exception says; "unknown failure" for what isn't a std::exception.
std::string Describe(std::exception_ptr failure);

} // namespace Corvanne

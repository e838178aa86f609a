/*
 * Writes messages to stderr and passes them on to the listeners, and puts exceptions and type
 * names into words. Everything written goes through Write; the list of listeners is shared by all
 * threads and touched only under the mutex.
 */
#include "Engine/Log.hpp"

#include <cstdio>
#include <cstdlib>
#include <cxxabi.h>
#include <memory>
#include <mutex>
#include <vector>

namespace Corvanne {

namespace {

struct LogState {
    std::mutex mutex;
    std::vector<std::shared_ptr<Log::Listener>> listeners;
};

// Leaked on purpose: objects that die at the program's end still write.
LogState& TheLog()
{
    static auto state = new LogState;
    return *state;
}

const char* Prefix(LogKind kind)
{
    switch (kind) {
    case LogKind::Info:
        return "";
    case LogKind::Warning:
        return "warning: ";
    case LogKind::Error:
        return "error: ";
    case LogKind::Exception:
        return "exception: ";
    }
    return "";
}

} // namespace

void Log::Exception(std::exception_ptr failure, std::string_view context)
{
    Write(LogKind::Exception, std::string(context) + ": " + Describe(failure));
}

void Log::Write(LogKind kind, std::string_view message)
{
    // The copy ends in a zero, which %s needs and a string_view doesn't promise.
    std::string text(message);
    std::vector<std::shared_ptr<Listener>> listeners;
    {
        std::lock_guard lock(TheLog().mutex);
        std::fprintf(stderr, "%s%s\n", Prefix(kind), text.c_str());
        // Listeners are called from a copy, after the lock is released, so that one may itself
        // write or subscribe without a deadlock. One that is removed meanwhile may therefore still
        // get this message.
        listeners = TheLog().listeners;
    }
    for (auto& listener : listeners)
        (*listener)(kind, text);
}

Subscription Log::Listen(Listener listener)
{
    // A std::function can't be compared with another, so the shared pointer serves as the identity
    // by which the entry is erased later.
    auto entry = std::make_shared<Listener>(std::move(listener));
    std::lock_guard lock(TheLog().mutex);
    TheLog().listeners.push_back(entry);
    return Subscription([entry] {
        std::lock_guard inner(TheLog().mutex);
        std::erase(TheLog().listeners, entry);
    });
}

std::string Describe(std::exception_ptr failure)
{
    if (!failure)
        return "no failure";
    try {
        std::rethrow_exception(failure);
    } catch (const std::exception& exception) {
        return exception.what();
    } catch (...) {
        return "unknown failure";
    }
}

std::string TypeName(const std::type_info& type) { return TypeName(std::type_index(type)); }

std::string TypeName(std::type_index type)
{
    int status = 0;
    // The demangled text is allocated with malloc, hence std::free.
    std::unique_ptr<char, void (*)(void*)> text(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), std::free);
    std::string name = status == 0 ? text.get() : type.name();
    // The search runs backwards from the first '<', so that namespaces within template arguments
    // don't count: "A::B<C::D>" becomes "B<C::D>".
    auto colon = name.find('<') == std::string::npos ? name.rfind("::") : name.rfind("::", name.find('<'));
    return colon == std::string::npos ? name : name.substr(colon + 2);
}

} // namespace Corvanne

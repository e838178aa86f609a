/*
 * Defines the SDK's exceptions, most of which build their message from a name that the thrower
 * passes. They have two roots: a disposed object or an unsupported platform is an OrbiskException
 * and so a std::runtime_error, while starting twice, or using the SDK before its start, is a
 * std::logic_error. A handler for OrbiskException therefore doesn't catch the two about the start;
 * the base that all share is std::exception.
 */
#pragma once

#include <stdexcept>
#include <string>

namespace Corvanne::Orbisk {

// The base of the SDK's own failures.
struct OrbiskException : std::runtime_error {
    explicit OrbiskException(const std::string& message = "") : std::runtime_error(message) {}
};

struct OrbiskObjectDisposedException final : OrbiskException {
    explicit OrbiskObjectDisposedException(const std::string& name)
        : OrbiskException("The Orbisk object '" + name +
                          "' had already been disposed, but someone was trying to access it.")
    {
    }
};

struct UnsupportedPlatformException final : OrbiskException {
    explicit UnsupportedPlatformException(const std::string& platform)
        : OrbiskException("Unsupported platform '" + platform + "'")
    {
    }
};

struct OrbiskAlreadyInitializedException final : std::logic_error {
    OrbiskAlreadyInitializedException() : std::logic_error("The Orbisk SDK has already been initialized.") {}
};

struct OrbiskNotInitializedException final : std::logic_error {
    explicit OrbiskNotInitializedException(const std::string& caller)
        : std::logic_error("The Orbisk SDK has not yet been initialized. Call OrbiskManager.Initialize) before use " +
                           caller)
    {
    }
};

} // namespace Corvanne::Orbisk

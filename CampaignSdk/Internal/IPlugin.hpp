#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Corvanne::Orbisk {

class PluginObject;

// What crosses the border to the plug-in in either direction: nothing, a flag, a number, a text or another object.
// Whatever has more parts crosses as JSON text.
using PluginValue =
    std::variant<std::monostate, bool, std::int64_t, double, std::string, std::shared_ptr<PluginObject>>;
using PluginArguments = std::vector<PluginValue>;

// An object whose methods are called by name.
class PluginObject {
public:
    virtual ~PluginObject() = default;
    // Throws OrbiskException for a method that the object lacks.
    virtual PluginValue Call(std::string_view method, const PluginArguments& arguments) = 0;
};

// The makers' plug-in, which decides on campaigns, offers and features, as the platform gives access to it.
class IPlugin {
public:
    virtual ~IPlugin() = default;
    virtual PluginValue CallStatic(std::string_view className, std::string_view method) = 0;
    virtual PluginValue Constant(std::string_view className, std::string_view name) = 0;
    // What the platform knows the running program by; nothing where there is no such thing.
    virtual PluginValue ApplicationContext() = 0;
};

} // namespace Corvanne::Orbisk

#pragma once

#include "CampaignSdk/Internal/IPlugin.hpp"

#include <concepts>
#include <type_traits>

namespace Corvanne::Orbisk {

// An object of the plug-in, or none, with answers in the types of this program. An answer of another kind than the one
// asked for is an OrbiskException that names the method.
class PluginReference {
public:
    PluginReference() = default;
    explicit PluginReference(std::shared_ptr<PluginObject> object) : _object(std::move(object)) {}
    explicit operator bool() const { return _object != nullptr; }

    template <class T = void, class... Arguments>
    T Call(std::string_view method, const Arguments&... arguments) const
    {
        auto answer = Ask(method, {Box(arguments)...});
        if constexpr (!std::is_void_v<T>)
            return To<T>(answer, method);
    }

    // A missing text is an empty one, a missing object tests false; numbers and flags have to be there.
    template <class T>
    static T To(const PluginValue& answer, std::string_view method)
    {
        if constexpr (std::same_as<T, std::string>)
            return ToText(answer, method);
        else if constexpr (std::same_as<T, PluginReference>)
            return ToObject(answer, method);
        else if constexpr (std::same_as<T, bool>)
            return ToFlag(answer, method);
        else if constexpr (std::is_floating_point_v<T>)
            return static_cast<T>(ToNumber(answer, method));
        else
            return static_cast<T>(ToWhole(answer, method, std::same_as<T, std::int64_t>));
    }

private:
    template <class T>
    static PluginValue Box(const T& value)
    {
        if constexpr (std::is_enum_v<T>)
            return static_cast<std::int64_t>(value);
        else
            return value;
    }
    PluginValue Ask(std::string_view method, const PluginArguments& arguments) const;
    static std::string ToText(const PluginValue& answer, std::string_view method);
    static PluginReference ToObject(const PluginValue& answer, std::string_view method);
    static bool ToFlag(const PluginValue& answer, std::string_view method);
    static double ToNumber(const PluginValue& answer, std::string_view method);
    static std::int64_t ToWhole(const PluginValue& answer, std::string_view method, bool isLong);

    std::shared_ptr<PluginObject> _object;
};

} // namespace Corvanne::Orbisk

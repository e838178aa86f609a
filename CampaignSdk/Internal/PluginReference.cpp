/*
 * Guards each call to the plug-in and converts its answers. Ask refuses to call without an object,
 * and the To functions unpack the variant or end in FailExpected, which names the method.
 */
#include "CampaignSdk/Internal/PluginReference.hpp"

#include "CampaignSdk/Types/OrbiskException.hpp"

#include <fmt/format.h>
#include <limits>

namespace Corvanne::Orbisk {

namespace {

[[noreturn]] void FailExpected(std::string_view expected, std::string_view method)
{
    throw OrbiskException(fmt::format("The plug-in's \"{}\" did not answer with {}", method, expected));
}

} // namespace

PluginValue PluginReference::Ask(std::string_view method, const PluginArguments& arguments) const
{
    if (!_object)
        throw OrbiskException(fmt::format("There is no object of the plug-in to ask for \"{}\"", method));
    return _object->Call(method, arguments);
}

std::string PluginReference::ToText(const PluginValue& answer, std::string_view method)
{
    if (std::holds_alternative<std::monostate>(answer))
        return {};
    if (auto text = std::get_if<std::string>(&answer))
        return *text;
    FailExpected("a text", method);
}

PluginReference PluginReference::ToObject(const PluginValue& answer, std::string_view method)
{
    if (std::holds_alternative<std::monostate>(answer))
        return {};
    // The pointer inside may itself be null; the reference then tests false, just like an answer
    // without a value.
    if (auto object = std::get_if<std::shared_ptr<PluginObject>>(&answer))
        return PluginReference(*object);
    FailExpected("an object", method);
}

bool PluginReference::ToFlag(const PluginValue& answer, std::string_view method)
{
    if (auto flag = std::get_if<bool>(&answer))
        return *flag;
    FailExpected("true or false", method);
}

double PluginReference::ToNumber(const PluginValue& answer, std::string_view method)
{
    if (auto number = std::get_if<double>(&answer))
        return *number;
    // A whole number will do as well. Passing true lifts the int range, though a double holds
    // integers exactly only up to 2 to the power of 53.
    return static_cast<double>(ToWhole(answer, method, true));
}

std::int64_t PluginReference::ToWhole(const PluginValue& answer, std::string_view method, bool isLong)
{
    using Int = std::numeric_limits<int>;
    auto number = std::get_if<std::int64_t>(&answer);
    // With isLong false, 2147483648 is refused, so the cast to int in To can't change the value.
    // The error is the same as for a wrong kind.
    if (number && (isLong || (*number >= Int::min() && *number <= Int::max())))
        return *number;
    FailExpected("a whole number", method);
}

} // namespace Corvanne::Orbisk

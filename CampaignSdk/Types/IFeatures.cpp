/*
 * Builds the throwing getters on the TryGet methods that a source of settings implements, so both
 * always agree on which names are known.
 */
#include "CampaignSdk/Types/IFeatures.hpp"

#include <stdexcept>

namespace Corvanne::Orbisk {

namespace {

// The kind serves only the message, where a number is called Double. Being noreturn, it lets a
// getter go on to its return only with a known value.
[[noreturn]] void FailMissing(std::string_view kind, std::string_view name)
{
    throw std::invalid_argument("Can't find " + std::string(kind) + " feature " + std::string(name));
}

} // namespace

bool IFeatures::GetBool(std::string_view name) const
{
    bool value = false;
    if (!TryGetBool(name, value))
        FailMissing("Boolean", name);
    return value;
}

double IFeatures::GetNumber(std::string_view name) const
{
    double value = 0;
    if (!TryGetNumber(name, value))
        FailMissing("Double", name);
    return value;
}

std::string IFeatures::GetString(std::string_view name) const
{
    std::string value;
    if (!TryGetString(name, value))
        FailMissing("String", name);
    return value;
}

} // namespace Corvanne::Orbisk

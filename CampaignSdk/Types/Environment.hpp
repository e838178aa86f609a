#pragma once

#include "Utilities/EnumTable.hpp"

namespace Corvanne::Orbisk {

// The back end that campaigns come from. It is not the environment of the build.
enum class Environment { Production, Staging, Offline };

constexpr auto EnumTable(Environment)
{
    return std::to_array<Utilities::EnumEntry<Environment>>({{Environment::Production, "Production"},
                                                             {Environment::Staging, "Staging"},
                                                             {Environment::Offline, "Offline"}});
}

} // namespace Corvanne::Orbisk

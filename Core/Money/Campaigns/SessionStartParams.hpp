#pragma once

#include "Utilities/NamedValues.hpp"

#include <string>

namespace Corvanne::Core {

class CommonProfile;
class QuellonConfig;

// What campaigns are told when a player comes back: how long the game was left, in whole seconds, and by which link it
// was entered. None while it was not left.
Utilities::NamedValues SessionStartParams(const CommonProfile& profile, const QuellonConfig& config,
                                          const std::string& deepLink);

} // namespace Corvanne::Core

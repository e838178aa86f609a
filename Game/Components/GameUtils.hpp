#pragma once

#include "Engine/Flows/Task.hpp"

#include <stop_token>
#include <string>

namespace Corvanne::Pimbrel::GameUtils {

// A wait that pauses, hurries and ends together with the tweens of the id. Throws OperationCancelled with the token.
Task<> AwaitTime(std::string id, float seconds, std::stop_token token);

} // namespace Corvanne::Pimbrel::GameUtils

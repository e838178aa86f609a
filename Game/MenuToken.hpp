#pragma once

#include "Core/Base/Modules/ModuleToken.hpp"

#include <string>
#include <vector>

namespace Corvanne::Pimbrel {

// The end of a menu module. It travels on into the gameplay modules that follow without a menu between them, and tells
// them what the player chose for the level.
class MenuToken final : public Core::ModuleToken {
public:
    std::vector<std::string> Boosters; // ids of those chosen for the next level

    void Finish() { ModuleToken::Finish(std::nullopt, false); }
};

} // namespace Corvanne::Pimbrel

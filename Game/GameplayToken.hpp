#pragma once

#include "Core/Base/Modules/ModuleToken.hpp"
#include "Utilities/EnumTable.hpp"

namespace Corvanne::Pimbrel {

// What the player chose on a popup of the gameplay module, and how the module ends.
enum class ModuleResult { Resume, Revive, NextLevel, Restart, Menu };
constexpr auto EnumTable(ModuleResult) { return Utilities::OwnNames<ModuleResult>(); }

// The end of a gameplay module; the application object picks the next module by its result.
class GameplayToken final : public Core::ModuleTokenWith<ModuleResult> {
public:
    using ModuleResult = Pimbrel::ModuleResult;
};

} // namespace Corvanne::Pimbrel

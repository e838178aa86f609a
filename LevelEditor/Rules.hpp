#pragma once

#include "Game/Configs/IconsConfig.hpp"
#include "Rules/Cells/CellUtilities.hpp"
#include "Rules/GameplayTypes.hpp"

// The editor speaks of the puzzle's things by their plain names.
namespace Corvanne::LevelEditor {

using namespace Gameplay;
using Pimbrel::IconsConfig;

} // namespace Corvanne::LevelEditor

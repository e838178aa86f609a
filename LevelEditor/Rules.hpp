#pragma once

#include "Scripts/Configs/IconsConfig.hpp"
#include "Scripts/Gameplay/Cells/CellUtilities.hpp"
#include "Scripts/Gameplay/GameplayTypes.hpp"

// The editor speaks of the puzzle's things by their plain names.
namespace Corvanne::LevelEditor {

using namespace Gameplay;
using Pimbrel::IconsConfig;

} // namespace Corvanne::LevelEditor

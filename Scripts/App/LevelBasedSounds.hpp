#pragma once

#include "Utilities/EnumTable.hpp"

namespace Corvanne::Pimbrel {

// The music, and the sounds of a level's end.
enum class LevelBasedMusic { MainTheme };
constexpr auto EnumTable(LevelBasedMusic)
{
    return std::to_array<Utilities::EnumEntry<LevelBasedMusic>>({{LevelBasedMusic::MainTheme, "MainTheme"}});
}

enum class LevelBasedSound { Lose = 4 };
constexpr auto EnumTable(LevelBasedSound)
{
    return std::to_array<Utilities::EnumEntry<LevelBasedSound>>({{LevelBasedSound::Lose, "Lose"}});
}

} // namespace Corvanne::Pimbrel

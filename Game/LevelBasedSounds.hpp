/*
 * Declares the ids of the level music and the losing sound, and gives each enum its names and its
 * audio category through overloads chosen by type.
 */
#pragma once

#include "Core/Base/Audio/SoundId.hpp"

namespace Corvanne::Pimbrel {

// The music, and the sounds of a level's end.
enum class LevelBasedMusic { MainTheme };
constexpr auto EnumTable(LevelBasedMusic) { return Utilities::OwnNames<LevelBasedMusic>(); }
constexpr Core::AudioCategory AudioCategoryOf(LevelBasedMusic) { return {Core::AudioType::Music, true}; }

// The value is set to 4, so a zero-initialised LevelBasedSound is not Lose.
enum class LevelBasedSound { Lose = 4 };
constexpr auto EnumTable(LevelBasedSound) { return Utilities::OwnNames<LevelBasedSound>(); }
constexpr Core::AudioCategory AudioCategoryOf(LevelBasedSound) { return {Core::AudioType::Sound, false}; }

} // namespace Corvanne::Pimbrel

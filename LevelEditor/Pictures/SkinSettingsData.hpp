// What the entries of the picture lists hold.
#pragma once

#include "LevelEditor/Rules.hpp"

namespace Corvanne::LevelEditor {

// The picture of one kind of tile.
struct SkinSettingsData {
    Gameplay::SkinType SkinType = Gameplay::SkinType::None;
    bool IsRandom = false;
};

// A picture of the random pool.
struct RandomSkinData {
    Gameplay::SkinType SkinType = Gameplay::SkinType::None;
};

// A tile that an oven bakes.
struct LocalDropData {
    Gameplay::SkinType SkinType = Gameplay::SkinType::None;
    std::int16_t Count = 1;
};

} // namespace Corvanne::LevelEditor

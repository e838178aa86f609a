#pragma once

#include "Engine/Object.hpp"
#include "Engine/Render/Sprite.hpp"
#include "Rules/Levels/LevelData.hpp"

#include <map>

namespace Corvanne::Pimbrel {

// The pictures of one kind of tile, in cells of the picture's own size. Positions count from the picture's middle.
struct SkinsSettings {
    Sprite Icon, Shadow, Glow;
    Vector2 ShadowLocalPosition, GlowLocalPosition;
};

// Tells the picture of everything that can stand on a board or be won. What has none is reported and gives no sprite.
class IconsConfig final : public Object {
public:
    static constexpr auto WideShadow = "Art/Tiles/shadow_log.svg"; // under a tile that lies across two cells
    static constexpr Vector2 WideShadowSize{2, 1.1f};

    IconsConfig();

    // Any kind of cell; tiles look as the level has it. Kinds without a look of their own give no sprite silently.
    Sprite GetCellIcon(Gameplay::CellType type, const Gameplay::LevelData& level) const;
    Sprite GetSkinIcon(Gameplay::CellType type, const Gameplay::LevelData& level) const;
    Sprite GetSkinIcon(Gameplay::SkinType skin) const;
    Sprite GetFeatIcon(Gameplay::FeatType type) const;
    Sprite GetObstacleIcon(Gameplay::CellType type) const;
    const SkinsSettings* GetSkinSettings(Gameplay::SkinType skin) const;

private:
    std::map<Gameplay::SkinType, SkinsSettings> _skinsSettings;
};

} // namespace Corvanne::Pimbrel

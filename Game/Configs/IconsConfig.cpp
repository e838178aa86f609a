/*
 * Reads the tile pictures from icons.json once, on construction, into a map keyed by skin, and
 * answers later requests from it or with fixed board pictures. A cell is first sorted by its role:
 * a tile is turned into a skin by way of the level and looked up in the map, while an oven gets
 * the obstacle picture.
 */
#include "Game/Configs/IconsConfig.hpp"

#include "Engine/Assets/Assets.hpp"
#include "Engine/Log.hpp"
#include "Rules/Cells/CellUtilities.hpp"

namespace Corvanne::Pimbrel {

using Gameplay::CellType;
using Gameplay::FeatType;
using Gameplay::SkinType;

namespace {

constexpr std::string_view folder = "Art/Tiles/";

// An entry of icons.json. Offsets are hundredths of a cell, y down.
struct IconEntry {
    std::string Shadow, Glow;
    Vector2 ShadowOffset, GlowOffset;

    static void Describe(Utilities::MemberTable& table)
    {
        table.Member("Shadow", &IconEntry::Shadow);
        table.Member("ShadowOffset", &IconEntry::ShadowOffset);
        table.Member("Glow", &IconEntry::Glow);
        table.Member("GlowOffset", &IconEntry::GlowOffset);
    }
};

// An offset of {10, 20} becomes {0.1, -0.2}: y changes its sign because the file counts it
// downwards.
Vector2 ToCells(Vector2 offset) { return {offset.x / 100, -offset.y / 100}; }

// Returns an empty sprite so that a caller can report and return in one statement.
template <class Kind>
Sprite ReportMissing(std::string_view what, Kind kind)
{
    Log::Error("not found settings for " + std::string(what) + " " + Utilities::EnumName(kind));
    return {};
}

} // namespace

IconsConfig::IconsConfig()
{
    auto path = std::string(folder) + "icons.json";
    std::map<std::string, IconEntry> entries;
    Utilities::JsonReader(path).Read(Assets::Json(path), entries);
    for (auto& [name, entry] : entries) {
        // Each key has to name a member of SkinType; an unknown one ends construction with an
        // exception.
        auto skin = Utilities::ParseEnum<SkinType>(name);
        if (!skin)
            throw Utilities::JsonError(path + ": there is no tile " + name);
        auto at = [](const std::string& file) { return Sprite(std::string(folder) + file); };
        // The icon's file name is made from the key, whereas the entry spells out the shadow and
        // glow files in full, extension included.
        _skinsSettings[*skin] = {at(name + ".svg"), at(entry.Shadow), at(entry.Glow), ToCells(entry.ShadowOffset),
                                 ToCells(entry.GlowOffset)};
    }
}

Sprite IconsConfig::GetCellIcon(CellType type, const Gameplay::LevelData& level) const
{
    using enum Gameplay::CellRole;
    switch (RoleOf(type)) {
    case Nothing:
        break;
    case Slot:
        return type == CellType::AdditionalBox ? Sprite("Art/Board/plate.svg") : Sprite();
    case Tile:
        // AnyCell is turned away before the skin lookup, so nothing is reported for it.
        return type == CellType::AnyCell ? Sprite() : GetSkinIcon(type, level);
    case Oven:
        return GetObstacleIcon(type);
    }
    return {};
}

Sprite IconsConfig::GetSkinIcon(CellType type, const Gameplay::LevelData& level) const
{
    return GetSkinIcon(Gameplay::CellUtilities::GetSkinType(type, level));
}

Sprite IconsConfig::GetSkinIcon(SkinType skin) const
{
    auto settings = GetSkinSettings(skin);
    // A missing skin has already been reported by GetSkinSettings, so null simply becomes an empty
    // sprite here.
    return settings ? settings->Icon : Sprite();
}

Sprite IconsConfig::GetFeatIcon(FeatType type) const
{
    switch (type) {
    case FeatType::Ice:
        return "Art/Board/ice_3.svg";
    case FeatType::SecretItem:
        return "Art/Board/cover_common.svg";
    case FeatType::None:
        break;
    }
    // None ends here too and is logged, so callers should ask only about a cell that has an
    // obstacle.
    return ReportMissing("grid feat object", type);
}

Sprite IconsConfig::GetObstacleIcon(CellType type) const
{
    return type == CellType::Oven ? Sprite("Art/Board/oven_closed.svg") : ReportMissing("grid cell object", type);
}

const SkinsSettings* IconsConfig::GetSkinSettings(SkinType skin) const
{
    auto found = _skinsSettings.find(skin);
    // The pointer leads into the map, which only the constructor fills, so it stays valid as long
    // as this object lives.
    if (found != _skinsSettings.end())
        return &found->second;
    ReportMissing("tile", skin);
    return nullptr;
}

} // namespace Corvanne::Pimbrel

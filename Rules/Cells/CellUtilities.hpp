#pragma once

#include "Rules/Levels/LevelData.hpp"
#include "Utilities/Random.hpp"

#include <string_view>
#include <vector>

namespace Corvanne::Gameplay {

// How many columns and rows a tile covers.
struct CellSize {
    int Columns = 1, Rows = 1;
    bool operator==(const CellSize&) const = default;
};

// Facts about kinds of cells, and the ways in which steps rewrite a cell. Every rewrite answers with a new cell.
namespace CellUtilities {

// The durability with which a kind starts. An oven has none: it comes from the level.
std::uint16_t CellDurability(CellType type);
// How diagnostics write a kind. Saved games know their board by this text: it must not change.
std::string ToShortString(CellType type);

// The kinds in ascending order: every one, the tiles, and whatever is neither a slot nor a hole.
std::vector<CellType> GetAllCells();
std::vector<CellType> GetAllTiles();
std::vector<CellType> GetRegularCells();
// One of the regular kinds; None when all are excluded.
CellType GetRandomCell(Utilities::Random& random, const std::vector<CellType>& excluded = {});

// The picture that a level gives to a tile kind; None for what isn't a tile.
SkinType GetSkinType(CellType type, const LevelData& level);
// The tile kind that shows a picture; AnyCell when the level does not use it.
CellType GetCellType(SkinType skin, const LevelData& level);
CellSize GetCellSize(CellType type, CellDirection direction, SkinType skin);
bool IsCompoundObject(CellType type, SkinType skin);
// How a tile with this picture lies when nobody says otherwise.
CellDirection GetDefaultDirection(CellType type, SkinType skin);
// The second cell of a two-cell tile; the root itself for any other tile.
Coord GetCellCompoundChildesCoord(CellType type, Coord root, CellDirection direction, const LevelData& level);

// A cell of another kind; what lies on it and where it belongs stay.
MergesCell ChangeCell(MergesCell cell, CellType type);
// The same, with kind, durability, direction, parent and activity taken from another cell.
MergesCell ChangeCell(MergesCell cell, const MergesCell& other);
// Everything from the other cell but what belongs to the place: its box and whether it was bought.
MergesCell ReplaceCell(const MergesCell& cell, MergesCell other);
MergesCell ChangeCellActive(MergesCell cell, bool isActive);
MergesCell PurchaseCell(MergesCell cell);

} // namespace CellUtilities

// Facts about obstacles.
namespace FeatUtilities {

// The layers with which an obstacle starts.
std::uint16_t FeatDurability(FeatType feat);
// A cell with an obstacle; a negative durability means the one with which the obstacle starts.
MergesCell ChangeFeat(MergesCell cell, FeatType feat, int durability = -1);
// The same for a cell of a level, which is then not bought any more.
CellData ChangeFeat(CellData cell, FeatType feat, int durability = -1);
MergesCell ChangeFeatDurability(MergesCell cell, std::uint16_t durability);

} // namespace FeatUtilities

// Facts about tile pictures.
namespace SkinUtilities {

// Whether the picture covers two cells.
bool IsCompoundObject(SkinType skin);
CellSize GetSkinSize(SkinType skin, CellDirection direction);
CellDirection GetDefaultDirection(SkinType skin);
int GetMaxSkinSideValue(SkinType skin);
SkinCategoryType ToCategory(SkinType skin);
std::vector<SkinType> GetSkinTypesByCategory(SkinCategoryType category);
// Whether two pictures show the same kind of pastry: all cakes count as one, whatever their family.
bool CompareSkinTypesCategory(SkinType a, SkinType b);

} // namespace SkinUtilities

} // namespace Corvanne::Gameplay

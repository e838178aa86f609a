/*
 * Answers questions about cells, obstacles and skins, and makes changed copies of cells. The cell
 * functions build on RoleOf, while a tile's size and direction come from its skin. A level's skin
 * list links the two: Type1 stands for its first entry, Type2 for the second, and so on. The
 * functions that change a cell take and return it by value, so the caller has to store the result.
 */
#include "Rules/Cells/CellUtilities.hpp"

#include "Utilities/ListExtensions.hpp"

#include <fmt/format.h>

namespace Corvanne::Gameplay {

namespace CellUtilities {

template <class Test>
static std::vector<CellType> KindsWhere(Test test)
{
    std::vector<CellType> types;
    for (auto& entry : Utilities::EnumMembers<CellType>())
        if (test(RoleOf(entry.value)))
            types.push_back(entry.value);
    return types;
}

std::uint16_t CellDurability(CellType type)
{
    // RoleOf answers Nothing for an unlisted number, which would pass as durability 0 without this
    // test.
    if (!Utilities::FindEnumEntry(type))
        throw std::out_of_range(fmt::format("cell: {} is not a kind of cell", std::to_underlying(type)));
    switch (RoleOf(type)) {
    case CellRole::Nothing:
    case CellRole::Slot:
        return 0;
    case CellRole::Tile:
        return 1;
    case CellRole::Oven:
        break;
    }
    throw std::invalid_argument("Oven hasn't default durability value. Take it from level data");
}

std::string ToShortString(CellType type)
{
    switch (type) {
    case CellType::Void:
        return "VD";
    case CellType::Empty:
        return "EM";
    case CellType::AdditionalBox:
        return "BOX";
    case CellType::AnyCell:
        return "Any";
    default:
        break;
    }
    // Type3 is 13 and Type1 is 11, so it reads T3. None and Oven fall through to their enum names.
    if (RoleOf(type) == CellRole::Tile)
        return fmt::format("T{}", std::to_underlying(type) - std::to_underlying(CellType::Type1) + 1);
    return Utilities::EnumName(type);
}

std::vector<CellType> GetAllCells()
{
    return KindsWhere([](auto) { return true; });
}
std::vector<CellType> GetAllTiles()
{
    return KindsWhere([](auto role) { return role == CellRole::Tile; });
}
std::vector<CellType> GetRegularCells()
{
    // Relies on the order of CellRole: what follows Slot is Tile and Oven. AnyCell counts as a
    // tile and is included.
    return KindsWhere([](auto role) { return role > CellRole::Slot; });
}

CellType GetRandomCell(Utilities::Random& random, const std::vector<CellType>& excluded)
{
    auto types = GetRegularCells();
    std::erase_if(types, [&](CellType type) { return std::ranges::find(excluded, type) != excluded.end(); });
    // None comes back when the exclusions leave nothing to draw from.
    return Utilities::GetRandom(types, random).value_or(CellType::None);
}

SkinType GetSkinType(CellType type, const LevelData& level)
{
    // AnyCell has to be turned away here: it lies just below Type1, so its place would be -1 and
    // wrap to a huge index.
    if (RoleOf(type) != CellRole::Tile || type == CellType::AnyCell)
        return SkinType::None;
    auto place = static_cast<std::size_t>(std::to_underlying(type) - std::to_underlying(CellType::Type1));
    if (place >= level.SkinsParams.size())
        throw std::out_of_range(fmt::format("The level has no picture for {}: it lists {}.", Utilities::EnumName(type),
                                            level.SkinsParams.size()));
    return level.SkinsParams[place].SkinType;
}

CellType GetCellType(SkinType skin, const LevelData& level)
{
    // The reverse of GetSkinType: a skin at index 2 gives 11 + 2, which is Type3. If a skin is
    // listed twice, the first entry wins.
    auto found = std::ranges::find(level.SkinsParams, skin, &SkinParam::SkinType);
    if (found == level.SkinsParams.end())
        return CellType::AnyCell;
    return static_cast<CellType>(std::to_underlying(CellType::Type1) + (found - level.SkinsParams.begin()));
}

CellSize GetCellSize(CellType type, CellDirection direction, SkinType skin)
{
    return IsCompoundObject(type, skin) ? SkinUtilities::GetSkinSize(skin, direction) : CellSize();
}

bool IsCompoundObject(CellType type, SkinType skin)
{
    return RoleOf(type) == CellRole::Tile && SkinUtilities::IsCompoundObject(skin);
}

CellDirection GetDefaultDirection(CellType type, SkinType skin)
{
    return IsCompoundObject(type, skin) ? SkinUtilities::GetDefaultDirection(skin) : CellDirection::None;
}

Coord GetCellCompoundChildesCoord(CellType type, Coord root, CellDirection direction, const LevelData& level)
{
    if (SkinUtilities::GetSkinSize(GetSkinType(type, level), direction) == CellSize())
        return root;
    // The root is the left or the upper cell whichever way the tile points: from (3, 4) the other
    // cell is (4, 4) when it lies horizontally and (3, 3) when vertically.
    return root + (IsHorizontal(direction) ? Coord{1, 0} : Coord{0, -1});
}

// Gives the cell new contents with the kind's default durability. Obstacle, box, parent and
// purchase stay as they were. An oven can't be made this way, because CellDurability throws for
// it.
MergesCell ChangeCell(MergesCell cell, CellType type)
{
    cell.CellType = type;
    cell.CellDurability = CellDurability(type);
    cell.CellDirection = CellDirection::None;
    cell.IsActive = true;
    return cell;
}

// Takes over the other cell's contents but keeps this one's obstacle, box and purchase.
MergesCell ChangeCell(MergesCell cell, const MergesCell& other)
{
    cell.CellType = other.CellType;
    cell.CellDurability = other.CellDurability;
    cell.CellDirection = other.CellDirection;
    cell.ParentCell = other.ParentCell;
    cell.IsActive = other.IsActive;
    return cell;
}

// Goes further than ChangeCell: everything comes from the other cell, obstacle included, except
// what belongs to the place, its box and its purchase.
MergesCell ReplaceCell(const MergesCell& cell, MergesCell other)
{
    other.BoxCell = cell.BoxCell;
    other.IsPurchased = cell.IsPurchased;
    return other;
}

MergesCell ChangeCellActive(MergesCell cell, bool isActive)
{
    cell.IsActive = isActive;
    return cell;
}

MergesCell PurchaseCell(MergesCell cell)
{
    cell.CellType = CellType::Empty;
    cell.IsPurchased = true;
    return cell;
}

} // namespace CellUtilities

namespace FeatUtilities {

std::uint16_t FeatDurability(FeatType feat) { return RulesOf(feat).Layers; }

MergesCell ChangeFeat(MergesCell cell, FeatType feat, int durability)
{
    cell.FeatType = feat;
    // A negative durability asks for the obstacle's starting layers: Ice with -1 gets 3, while 0
    // stays 0.
    cell.FeatDurability = durability < 0 ? FeatDurability(feat) : static_cast<std::uint16_t>(durability);
    return cell;
}

CellData ChangeFeat(CellData cell, FeatType feat, int durability)
{
    cell = ChangeFeat(MergesCell(cell), feat, durability);
    // The result is never marked as purchased, whatever the given cell said.
    cell.IsPurchased = false;
    return cell;
}

MergesCell ChangeFeatDurability(MergesCell cell, std::uint16_t durability)
{
    cell.FeatDurability = durability;
    return cell;
}

} // namespace FeatUtilities

namespace SkinUtilities {

bool IsCompoundObject(SkinType skin)
{
    auto category = ToCategory(skin);
    return category == SkinCategoryType::Eclair || category == SkinCategoryType::Springroll;
}

CellSize GetSkinSize(SkinType skin, CellDirection direction)
{
    // A two-cell skin without a direction counts as a single cell.
    if (!IsCompoundObject(skin) || direction == CellDirection::None)
        return {1, 1};
    return IsHorizontal(direction) ? CellSize{2, 1} : CellSize{1, 2};
}

CellDirection GetDefaultDirection(SkinType skin)
{
    return IsCompoundObject(skin) ? CellDirection::Bottom : CellDirection::None;
}

int GetMaxSkinSideValue(SkinType skin) { return IsCompoundObject(skin) ? 2 : 1; }

// The hundreds of a skin's number are its category: 205 would belong to category 2.
SkinCategoryType ToCategory(SkinType skin) { return static_cast<SkinCategoryType>(std::to_underlying(skin) / 100); }

std::vector<SkinType> GetSkinTypesByCategory(SkinCategoryType category)
{
    std::vector<SkinType> skins;
    for (auto& entry : Utilities::EnumMembers<SkinType>())
        if (ToCategory(entry.value) == category)
            skins.push_back(entry.value);
    return skins;
}

// Compares by the word after the first underscore in the skin's text, not by the number that
// ToCategory uses. A skin whose text has no underscore has no family and matches nothing, not even
// itself.
bool CompareSkinTypesCategory(SkinType a, SkinType b)
{
    // "cell_cake_roll_03" is a "cake"
    auto family = [](SkinType skin) {
        auto text = Utilities::EnumText(skin);
        auto start = text.find('_');
        return start == text.npos ? std::string() : text.substr(start + 1, text.find('_', start + 1) - start - 1);
    };
    return !family(a).empty() && family(a) == family(b);
}

} // namespace SkinUtilities

} // namespace Corvanne::Gameplay

#pragma once

#include "Rules/Cells/CellDirection.hpp"
#include "Rules/Cells/CellType.hpp"

#include <cstdint>

namespace Corvanne::Gameplay {

// One cell as a level describes it.
struct CellData {
    Gameplay::CellType CellType = Gameplay::CellType::None;
    Gameplay::FeatType FeatType = Gameplay::FeatType::None;
    std::uint16_t CellDurability = 0; // 1 for a tile, 0 for slots and holes; for an oven the bakes it still has
    std::uint16_t FeatDurability = 0; // hits that the obstacle still takes
    Gameplay::CellDirection CellDirection = Gameplay::CellDirection::None;
    CellOffset ParentCell;    // from the second cell of a two-cell tile to its first (root) cell; else (0, 0)
    CellOffset BoxCell;       // to the anchor of the box that the cell belongs to
    bool IsPurchased = false; // a locked slot that was bought
    bool IsDirty = false;     // a tile that can never be lifted

    auto operator<=>(const CellData&) const = default;

    bool IsVoid() const { return CellType == Gameplay::CellType::Void; }
    // A free or locked slot.
    bool IsEmpty() const { return RoleOf(CellType) == CellRole::Slot; }
    bool IsTile() const { return RoleOf(CellType) == CellRole::Tile; }
    // Something stands here: a tile or an oven.
    bool IsRegular() const { return RoleOf(CellType) > CellRole::Slot; }
    bool IsSpawner() const { return RoleOf(CellType) == CellRole::Oven; }
    bool IsObstacle() const { return IsSpawner(); }
    bool HasFeat() const { return FeatType != Gameplay::FeatType::None; }
    bool IsHidden() const { return RulesOf(FeatType).HidesTile; }
    bool IsDestroyable() const { return IsSpawner() || HasFeat(); }
};

// One cell of a board in play: what stands there, what lies on it, which box it belongs to and whether it is still
// live.
struct MergesCell : CellData {
    bool IsActive = false; // turns false when its box is completed or its oven is spent

    static const MergesCell None, Empty, Void;

    MergesCell() = default;
    MergesCell(const CellData& data, bool isActive = true) : CellData(data), IsActive(isActive) {}
    auto operator<=>(const MergesCell&) const = default;

    // The same for cells that play alike, wherever they are and whichever way their box lies.
    std::uint64_t Hash() const
    {
        auto bits = [](auto value, int shift) {
            return static_cast<std::uint64_t>(static_cast<std::uint16_t>(value)) << shift;
        };
        auto kind = bits(CellType, 0) | bits(FeatType, 16) | bits(CellDurability, 32) | bits(FeatDurability, 48);
        auto flags = bits((ParentCell != CellOffset()) | IsDirty << 1 | IsActive << 2, 0);
        return kind * 0x9E3779B97F4A7C15 + flags * 0x165667B19E3779F9;
    }
    // Spreads a value over all 64 bits.
    static std::uint64_t Mix(std::uint64_t value)
    {
        value = (value ^ value >> 32) * 0xD6E8FEB86659FD93;
        return value ^ value >> 32;
    }
};

inline const MergesCell MergesCell::None{};
inline const MergesCell MergesCell::Empty{CellData{.CellType = Gameplay::CellType::Empty}};
inline const MergesCell MergesCell::Void{CellData{.CellType = Gameplay::CellType::Void}, false};

} // namespace Corvanne::Gameplay

#pragma once

#include "Utilities/EnumTable.hpp"

#include <cstdint>

namespace Corvanne::Gameplay {

// clang-format off
// What occupies a cell of the board. Level files carry the numbers.
enum class CellType : std::int16_t {
    None = 0,          // nothing set
    Void = 1,          // a hole: no part of any box
    Empty = 2,         // a free slot of a box
    AdditionalBox = 5, // a locked slot, which the player can buy
    AnyCell = 10,      // a tile whose kind is drawn when the board is set up
    Type1 = 11,
    Type2, Type3, Type4, Type5, Type6, Type7, Type8, Type9, Type10, Type11, Type12, Type13, Type14, Type15, Type16,
    Oven = 100, // bakes tiles into its box
};
// clang-format on
constexpr auto EnumTable(CellType)
{
    using enum CellType;
    return std::to_array<Utilities::EnumEntry<CellType>>({
        {None, "None", "none"},           {Void, "Void", "void"},
        {Empty, "Empty", "empty"},        {AdditionalBox, "AdditionalBox", "additional_box"},
        {AnyCell, "AnyCell", "any_cell"}, {Type1, "Type1", "type_1"},
        {Type2, "Type2", "type_2"},       {Type3, "Type3", "type_3"},
        {Type4, "Type4", "type_4"},       {Type5, "Type5", "type_5"},
        {Type6, "Type6", "type_6"},       {Type7, "Type7", "type_7"},
        {Type8, "Type8", "type_8"},       {Type9, "Type9", "type_9"},
        {Type10, "Type10", "type_10"},    {Type11, "Type11", "type_11"},
        {Type12, "Type12", "type_12"},    {Type13, "Type13", "type_13"},
        {Type14, "Type14", "type_14"},    {Type15, "Type15", "type_15"},
        {Type16, "Type16", "type_16"},    {Oven, "Oven", "oven"},
    });
}

// clang-format off
// What a kind of cell is to the rules and to the screen. It is asked for every cell of every board that the solver tries.
enum class CellRole { Nothing, Slot, Tile, Oven };
[[gnu::always_inline]] constexpr CellRole RoleOf(CellType type)
{
    using enum CellType;
    switch (type) {
    case None: case Void: return CellRole::Nothing;
    case Empty: case AdditionalBox: return CellRole::Slot;
    case AnyCell: case Type1: case Type2: case Type3: case Type4: case Type5: case Type6: case Type7: case Type8:
    case Type9: case Type10: case Type11: case Type12: case Type13: case Type14: case Type15: case Type16:
        return CellRole::Tile;
    case Oven: return CellRole::Oven;
    }
    return CellRole::Nothing;
}
// clang-format on

// What lies on a cell.
enum class FeatType : std::int16_t { None, SecretItem, Ice };
constexpr auto EnumTable(FeatType)
{
    using enum FeatType;
    return std::to_array<Utilities::EnumEntry<FeatType>>(
        {{None, "None", "none"}, {SecretItem, "SecretItem", "secret_item"}, {Ice, "Ice", "ice"}});
}

// What the rules know of an obstacle. DestroyObstaclesStep tells how a move takes it away.
struct FeatRules {
    std::uint16_t Layers = 0; // with which it starts
    bool HidesTile = false;   // nobody sees what lies under it, and an undo doesn't bring it back
};
constexpr FeatRules RulesOf(FeatType feat)
{
    switch (feat) {
    case FeatType::None:
        return {};
    case FeatType::SecretItem:
        return {.Layers = 1, .HidesTile = true};
    case FeatType::Ice:
        return {.Layers = 3};
    }
    throw std::out_of_range("feat: " + std::to_string(std::to_underlying(feat)) + " is not an obstacle");
}

} // namespace Corvanne::Gameplay

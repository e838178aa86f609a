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

// What lies on a cell.
enum class FeatType : std::int16_t { None, SecretItem, Ice };
constexpr auto EnumTable(FeatType)
{
    using enum FeatType;
    return std::to_array<Utilities::EnumEntry<FeatType>>(
        {{None, "None", "none"}, {SecretItem, "SecretItem", "secret_item"}, {Ice, "Ice", "ice"}});
}

} // namespace Corvanne::Gameplay

#pragma once

#include "Utilities/EnumTable.hpp"
#include "Utilities/Json.hpp"

#include <algorithm>

namespace Corvanne::Gameplay {

// Whether an enumeration's value, or every value in a list of them, is a member.
template <class T>
bool IsKnown(const T& value)
{
    if constexpr (Utilities::ListedEnum<T>)
        return Utilities::FindEnumEntry(value) != nullptr;
    else if constexpr (requires { requires Utilities::ListedEnum<typename T::value_type>; })
        return std::ranges::all_of(value, IsKnown<typename T::value_type>);
    else
        return true;
}

// Reads the key if it is there; kinds that do not exist are refused.
template <class T>
void ReadKey(const Utilities::Json& json, std::string_view key, T& value, Utilities::JsonReader& reader)
{
    auto found = json.find(key);
    if (found == json.end())
        return;
    Utilities::JsonReader::Step step(reader, key);
    reader.Read(*found, value);
    if (!IsKnown(value))
        reader.FailExpected("known kinds", *found);
}

// Writes the value unless it is what a reader assumes anyway.
template <class T>
void WriteKey(Utilities::Json& json, std::string_view key, const T& value, Utilities::JsonWriter& writer)
{
    if (value != T())
        json[key] = writer.Write(value);
}

// Visits what a cell keeps: its key in level files, its key in saved boards and the value.
template <class Cell, class Visit>
void ForEachCellKey(Cell& cell, Visit visit)
{
    visit("cell_type", "CellType", cell.CellType);
    visit("feat_type", "FeatType", cell.FeatType);
    visit("cell_durability", "CellDurability", cell.CellDurability);
    visit("feat_durability", "FeatDurability", cell.FeatDurability);
    visit("cell_direction", "CellDirection", cell.CellDirection);
    visit("parent_cell", "ParentCell", cell.ParentCell);
    visit("box_cell", "BoxCell", cell.BoxCell);
    visit("is_purchased", "IsPurchased", cell.IsPurchased);
    visit("is_dirty", "IsDirty", cell.IsDirty);
}

} // namespace Corvanne::Gameplay

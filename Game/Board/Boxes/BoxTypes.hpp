// The small types by which a box is drawn.
#pragma once

#include "Rules/Cells/CellType.hpp"
#include "Utilities/Coord.hpp"

namespace Corvanne::Pimbrel {

using Utilities::Coord;

enum class BoxBackgroundType { General, AdditionalBox }; // an ordinary cell, a locked extra slot
constexpr auto EnumTable(BoxBackgroundType) { return Utilities::OwnNames<BoxBackgroundType>(); }
constexpr BoxBackgroundType ToBackgroundType(Gameplay::CellType type)
{
    return type == Gameplay::CellType::AdditionalBox ? BoxBackgroundType::AdditionalBox : BoxBackgroundType::General;
}
constexpr bool WithSeparators(BoxBackgroundType type) { return type == BoxBackgroundType::AdditionalBox; }

// Whether a locked extra slot shows nothing of its own, its plain frame, or the add button.
enum class BackgroundPartType { None, Default, Button };

// How a box lies, as its effects see it: a row and a single cell are Vertical, a column is Horizontal.
enum class BoxDirection { Horizontal, Vertical };

// One cell of a box.
struct BoxBackgroundData {
    Utilities::Coord Coord;
    BoxBackgroundType Type = BoxBackgroundType::General;
    bool operator==(const BoxBackgroundData&) const = default;
};

} // namespace Corvanne::Pimbrel

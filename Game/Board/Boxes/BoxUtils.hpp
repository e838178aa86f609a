#pragma once

#include "Engine/Math/Vector.hpp"
#include "Game/Board/Boxes/BoxTypes.hpp"

#include <span>

namespace Corvanne::Pimbrel {

// The geometry of one box, from the places of its cells.
class BoxUtils {
public:
    using Items = std::span<const BoxBackgroundData>;

    // Only a box made of locked extra slots shows where one slot ends and the next begins.
    static bool IsNeedSeparators(Items items);
    // The top cell of a column, the rightmost of a row.
    static Coord GetFirstItem(Items items);
    // The bottom cell of a column, the leftmost of a row.
    static Coord GetLastItem(Items items);
    // The slot of a locked box that is opened first: what is bought later must not lie behind a tile.
    static Coord GetClosedEnd(Items items);
    // In cells; halves lie between two of them.
    static Vector2 FindBoxCenter(Items items);
    static BoxDirection GetBoxDirection(Items items);
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Engine/Math/Vector.hpp"

#include <string>
#include <vector>

namespace Corvanne::Pimbrel {

// How one kind of table is set: its size, and where the boxes stand on it.
struct PimbrelTableData {
    std::string Id;
    float Scale = 0;
    std::vector<Vector3> BoxPositions;
};

struct PimbrelTableDataList {
    std::vector<PimbrelTableData> Tables;
};

} // namespace Corvanne::Pimbrel

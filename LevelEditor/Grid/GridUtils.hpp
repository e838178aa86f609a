#pragma once

#include "Engine/Input/EventSystem.hpp"
#include "LevelEditor/Rules.hpp"

namespace Corvanne::LevelEditor {

struct GridSize {
    int Rows = 0, Columns = 0;
    bool operator==(const GridSize&) const = default;
};

// Makes new levels and grids, and finds what lies under the pointer.
class GridUtils {
public:
    static LevelData GetDefaultLevelData();
    // Without any cell.
    static InitialGridData GetDefaultInitialGridData(GridSize gridSize);
    // The first component of that class among all that lies at a place of the screen; null if there is none.
    template <class T>
    static T* TryGetObjectUnder(Vector2 screen)
    {
        for (auto node : EventSystem::HitAll(screen))
            if (auto found = node->Get<T>())
                return found;
        return nullptr;
    }
};

} // namespace Corvanne::LevelEditor

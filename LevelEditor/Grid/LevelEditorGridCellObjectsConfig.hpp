#pragma once

#include "Engine/Object.hpp"
#include "LevelEditor/Rules.hpp"

#include <string>

namespace Corvanne::LevelEditor {

// The templates of the grid. A cell object is as large as what lies on it.
class LevelEditorGridCellObjectsConfig final : public Object {
public:
    std::string GridCellObjectField = "Templates/Editor/CellField.json";

    const std::string& GetGridCellObject(CellType cellType, CellDirection cellDirection, const LevelData& level) const;

private:
    std::string _gridCellObject1X1 = "Templates/Editor/Cell.json";
    std::string _gridCellObject1X2 = "Templates/Editor/CellHigh.json";
    std::string _gridCellObject2X1 = "Templates/Editor/CellWide.json";
};

} // namespace Corvanne::LevelEditor

#pragma once

#include "Engine/Math/Vector.hpp"
#include "LevelEditor/Rules.hpp"

#include <vector>

namespace Corvanne::LevelEditor {

// A colour for each kind of cell.
class LevelEditorColorConfig final : public Object {
public:
    struct GridCellObjectsColorSettings {
        Gameplay::CellType CellType;
        Corvanne::Color Color;
    };

    // White for a kind that has none of its own.
    Color GetGridCellObjectColor(CellType type) const
    {
        auto found = std::ranges::find(_colorConfigs, type, &GridCellObjectsColorSettings::CellType);
        return found == _colorConfigs.end() ? Color() : found->Color;
    }

private:
    std::vector<GridCellObjectsColorSettings> _colorConfigs{{CellType::Empty, {0.96f, 0.85f, 0.7f}},
                                                            {CellType::AdditionalBox, {0.75f, 0.85f, 0.95f}},
                                                            {CellType::Oven, {0.95f, 0.55f, 0.4f}}};
};

} // namespace Corvanne::LevelEditor

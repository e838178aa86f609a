/*
 * Makes the fields on which dragged cells are dropped, and remembers them so that they can be
 * destroyed together.
 */
#pragma once

#include "LevelEditor/Grid/GridFieldView.hpp"
#include "LevelEditor/Grid/InteractableGridCellObject.hpp"
#include "LevelEditor/Grid/LevelEditorGridCellObjectsConfig.hpp"

namespace Corvanne::LevelEditor {

// The places of the grid, behind its cells.
class GridCellFieldContainer final : public Object {
public:
    GridCellObjectField& Spawn(Coord at)
    {
        auto& field = _view->InstantiateObject<GridCellObjectField>(_config->GridCellObjectField, at, _view->Fields());
        // A drop reads this to learn its target, so it must match the place given to the view.
        field.Position = at;
        return *_fields.emplace_back(field);
    }
    void Clear()
    {
        // The list is emptied before the first node goes; handles without an object are skipped.
        for (auto& field : std::exchange(_fields, {}))
            if (field)
                field->GetNode().Destroy();
    }

private:
    Need<GridFieldView> _view{this};
    Need<LevelEditorGridCellObjectsConfig> _config{this};
    std::vector<Handle<GridCellObjectField>> _fields;
};

} // namespace Corvanne::LevelEditor

#pragma once

#include "LevelEditor/Panels/PaletteButtons.hpp"
#include "LevelEditor/Panels/SelectablePanel.hpp"

namespace Corvanne::LevelEditor {

// Chooses an obstacle that takes a cell for itself: an oven.
class ObstacleSelectablePanel final : public SelectablePanel<ObstacleSelectableButton, CellType> {
private:
    void InitializeButtons() override;
};

} // namespace Corvanne::LevelEditor

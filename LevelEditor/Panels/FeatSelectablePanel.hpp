#pragma once

#include "LevelEditor/Panels/PaletteButtons.hpp"
#include "LevelEditor/Panels/SelectablePanel.hpp"

namespace Corvanne::LevelEditor {

// Chooses what lies on a painted tile: a cover or ice.
class FeatSelectablePanel final : public SelectablePanel<FeatSelectableButton, FeatType> {
private:
    void InitializeButtons() override;
};

} // namespace Corvanne::LevelEditor

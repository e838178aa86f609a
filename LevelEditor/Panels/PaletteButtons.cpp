/*
 * Applies SCENE_COMPONENT to the concrete palette buttons, whose click handling comes from
 * SelectableButton.
 */
#include "LevelEditor/Panels/PaletteButtons.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(ToolSelectableButton);
SCENE_COMPONENT(FeatSelectableButton);
SCENE_COMPONENT(ObstacleSelectableButton);
SCENE_COMPONENT(SkinSelectableButton);

} // namespace Corvanne::LevelEditor
